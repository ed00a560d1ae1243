"""Things that figures hold in clips of the menu. Each moves in a clip NAME_other, and is only shown during that."""
from model import Model
from motion import RATE, sample_clip
from moves_menu import CLIPS
from pickups import coin
from skeleton import end, start

THROWN, CAUGHT, HIGH = .56, 1.24, 7.5        # when the coin is thrown and caught, in seconds, and how high it flies


def flight():
    """Returns the keys of the coin. It lies in the right hand, spins in the air, and lands in the hand again."""
    poses, keys = sample_clip(CLIPS["toss"]), []
    for i in range(0, len(poses), 2):
        moment, progress = i / RATE, min(max((i / RATE - THROWN) / (CAUGHT - THROWN), 0), 1)
        hand = poses[i].world_positions["hand.R"] + poses[i].world_rotations["hand.R"] @ (end("hand.R") - start("hand.R")) * .9
        arc = 4 * progress * (1 - progress)
        keys.append((moment, (80 + 1080 * progress, 0, 0), (hand.x - 1.3 * arc, hand.y - 1.2 * arc, hand.z + .35 + HIGH * arc)))
    return keys


MODELS = {"tossed_coin": Model(lambda: coin().move(z=-3.2).scale(.28), 350, occlusion_distance=1, on_ground=False, faces_ahead=True,
                               clips={"toss_other": {"tossed_coin": flight()}})}
