"""How each airline looks: the sign on its logo (a code of the icon font), its colour and its second colour."""

AIRLINES = {
    'reedling': (0xf52d, '#17A67F', '#FFC02E'), 'bluefinch': (0xf4ba, '#1F78C0', '#6FD0F0'),
    'marigold': (0xf185, '#EE8F1B', '#8CC63F'), 'silverlark': (0xf520, '#7A52DC', '#F58FD0'),
    'saltwind': (0xf773, '#1A93AB', '#F0654C'), 'lanternfly': (0xf0e7, '#E0A000', '#34405A'),
    'maplecrest': (0xf06c, '#D8432B', '#F6A03C'), 'pearldune': (0xf186, '#B9823A', '#2AA8B8'),
    'condorsol': (0xf6fc, '#2F9E4F', '#FFD23F'), 'coralkite': (0xf5bb, '#EE5F7C', '#35C9C0'),
    'bellwether': (0xf0f3, '#34519E', '#FFC02E'), 'northrose': (0xf14e, '#8E2F5B', '#F59AB5'),
    'starcaravan': (0xf005, '#0F7C72', '#E9B949'), 'baobab': (0xf1bb, '#B5601F', '#5FAE4A'),
    'jadecloud': (0xf0c2, '#2AA889', '#D63C3C'), 'halcyon': (0xf521, '#12344A', '#E9B949'),
}
