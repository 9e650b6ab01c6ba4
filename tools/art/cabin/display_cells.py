"""Which part of the cockpit's one picture shows what: (left, top, width, height) in pixels."""
SIZE = 1024, 680
CELLS = {
    'flight': (0, 0, 336, 336), 'route': (344, 0, 336, 336), 'engines': (688, 0, 336, 336),
    'aircraft': (0, 344, 336, 336), 'chart': (344, 344, 252, 336), 'autopilot': (604, 344, 420, 60),
    'radio': (604, 412, 200, 88), 'squawk': (812, 412, 200, 88),
}
# The lit caps of the switches: (words, colour of the words, colour behind them)
CAPS = [('ON', '#EAF6F0', '#17303A'), ('AUTO', '#7FE3B0', '#12302B'), ('', '#7FE3B0', '#5FD6A0'),
        ('', '#F5C542', '#F2B93C'), ('OPEN', '#8CD0F5', '#153246'), ('', '#F3F3EE', '#E9EEF0'),
        ('SEAT BELTS', '#FFD27A', '#3A2C12'), ('OFF', '#7C8A92', '#10191F')]
CELLS |= {f'cap{number}': (604 + number % 4 * 104, 508 + number // 4 * 52, 96, 44) for number in range(len(CAPS))}
