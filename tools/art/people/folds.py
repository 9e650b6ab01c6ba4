"""What is seen of cloth only from close by: folds, cuffs and seams. Each gives the metres that it stands out."""
import numpy as np

from sdf import F, mirrored, near, ramp, ridges, vec
from skeleton import ARM


def on_arm(body, p):
    """Metres down the arm, the angle round it, and whether a point belongs to it at all."""
    q = mirrored(p) - body.places['upperArmL']
    along = q @ ARM
    away = np.linalg.norm(q - along[:, None] * ARM, axis=1)
    return along, np.arctan2(q[:, 2], q @ vec(-ARM[1], ARM[0], 0)), ramp(away, .115, .085) * ramp(along, -.02, .05)


def of_top(body, p, hem, sleeve_end):
    """A sleeve bunches at elbow and cuff; the body is drawn from the armpits, creased in front and sags over its hem."""
    along, around, arm = on_arm(body, p)
    x, y, side = np.abs(p[:, 0]), p[:, 1], np.sign(p[:, 0])
    bunched = near(along, .255, .060) * (.65 + .35 * np.sin(around)) + .2 * near(along, sleeve_end - .075,
                                                                                 .035) * (sleeve_end > .3)
    sleeve = .0075 * bunched * ridges(along * 150 + 2.2 * np.sin(2 * around + side)
                                      + 1.3 * np.sin(3 * around + along * 30))
    sleeve += .0028 * ramp(along, sleeve_end - .030, sleeve_end - .024) - .0016 * near(along, sleeve_end - .031, .004)
    drawn = .0060 * near(y, 1.13, .085) * ramp(x, .045,
                                               .11) * ridges((y - 1.15 * x) * 95 + side + 1.5 * np.sin(p[:, 2] * 16))
    sagging = .0065 * near(y, hem + .105, .050) * ramp(x, .01, .06) * ridges(y * 135 + 2.4 * np.sin(p[:, 0] * 21 + .7))
    creased = .0052 * near(y, 1.085, .050) * ramp(p[:, 2], .02, .07) * ridges(y * 105
                                                                              + 1.8 * np.sin(p[:, 0] * 15 + 1.2))
    band = .0022 * ramp(y, hem + .034, hem + .028) * ramp(y, hem - .02, hem)
    seam = -.0018 * near(along, .012, .0045) * ramp(y, 1.27, 1.30)
    return (arm * sleeve + (1 - arm) * (drawn + creased + sagging + band) + seam).astype(F)


def of_trousers(body, p, creased):
    """They gather at the hip, behind the knee and on the shoe."""
    q = mirrored(p) - body.places['shinL'] * vec(1, 0, 1)
    y, around, side = p[:, 1], np.arctan2(q[:, 0], q[:, 2]), np.sign(p[:, 0])
    # at the sides of a bent knee, folds would jut out like teeth
    behind = .10 - .90 * np.minimum(np.cos(around), 0)
    gathered = .8 * near(y, .765, .05) + behind * near(y, .49, .075) + near(y, .15, .06)
    folds = .0070 * gathered * ridges(y * 120 + 2.3 * np.sin(2 * around + side) + np.sin(3 * around + y * 22))
    line = .0030 * near(around, 0, .13) if creased else -.0020 * near(around, 1.5, .07)
    return (folds + line * ramp(y, .80, .72)).astype(F)


def of_skirt(p, deep):
    """Pleats that open towards the hem."""
    around = np.arctan2(p[:, 0], p[:, 2] * 1.7)
    return (deep * ramp(p[:, 1], 1.0, .62) * (ridges(around * 19 + 1.2 * np.sin(around * 5)) + .3)).astype(F)
