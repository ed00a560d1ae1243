"""The light, the fog and the colours of each city.

ramp     the light on a surface: four colours, from facing away from the sun to facing it
fog      its colour, which the sky has at the horizon, too; the distances at which it begins and is complete
sky      its colours half way up and overhead
crease   the tint of closed corners
lanes    what the track is made of: a name from track.LANES
kerb     the colour of the kerbs; "": there are none, and the ground continues on both sides
kit      the city whose models it uses, in the colours that palette.PALETTE_SWAPS has for this city
"""
# The direction to the sun. It is behind the runner's left shoulder in all cities, so that shadows can be baked.
SUN = (.62, .42, .66)
STAGE_SUN = (-.52, -.60, .61)                # for figures that face the player

CITIES = {
    "start": dict(
        ramp=("#EBCBCB", "#D3ABC0", "#FFF0DA", "#FFFCF2"), crease="#7A4A7C",
        fog=("#FFCFA2", 150, 900), sky=("#EDC3D2", "#6AA9E6"),
        lanes="lawn", bed="lawn", mown="lawn_mown", rail="steel", ground="path", kerb="kerb", beside="pavement",
        walls=("apricot", "cream", "rose", "sage", "lemon"), roofs=("brick", "slate", "terracotta"),
        trim="kerb", door="bottle", leaf="leaf", hill="leaf", step="pavement", glass=("window", "slate")),
    "mine": dict(
        ramp=("#A585C8", "#8A6DB4", "#FFDCAE", "#FFEBC8"), crease="#3A1F5C",
        fog=("#9A4C74", 80, 620), sky=("#5F3474", "#2A1C4E"),
        lanes="sleepers", bed="rock_warm", mown="timber", rail="steel", ground="rock", kerb="timber", beside="rock",
        walls=("timber", "plank", "rock_warm"), roofs=("iron", "leather"),
        trim="plank", door="leather", leaf="hedge", hill="rock", step="timber", glass=("window", "ink")),
    "water": dict(
        ramp=("#D6D2E6", "#B7BCDC", "#FFF7E4", "#FFFFF8"), crease="#4F5F9A",
        fog=("#DDF3E0", 160, 950), sky=("#8ADAE0", "#36A9D2"),
        lanes="planks", bed="driftwood", mown="driftwood_old", rail="cream", ground="lagoon", kerb="", beside="lagoon",
        walls=("rose", "lemon", "shell", "mint", "apricot"), roofs=("terracotta", "teal", "slate"),
        trim="white_wash", door="navy", leaf="hedge", hill="hedge", step="driftwood", glass=("sky", "window")),
}
CITIES |= {
    "winter": CITIES["start"] | dict(kit="start", ramp=("#C9CBF0", "#B4B8E4", "#F6F2FA", "#FFFFFF"), crease="#5A5FA8",
                                     fog=("#E6E4F6", 110, 850), sky=("#B9C3EC", "#6F8CE0")),
    "harbour": CITIES["water"] | dict(kit="water", ramp=("#8F96D8", "#7C82C8", "#D9D8F4", "#F2EAF0"), crease="#262A66",
                                      fog=("#4A62A8", 130, 850), sky=("#27397E", "#121845")),
}

# The worlds of the special modes. station.py and depot.py build their ground.
WORLDS = {
    "station": dict(
        ramp=("#B9C9B8", "#9DB5AE", "#FFE9C4", "#FFF6DE"), crease="#1F4F55",
        fog=("#52B596", 140, 850), sky=("#1F7F78", "#104C52"),
        bed="sage", mown="driftwood", ground="teal", kerb="cream", beside="terracotta",
        walls=("brick",), trim="cream", step="sage"),
    "depot": dict(
        ramp=("#E2DDEA", "#C4C4E0", "#FFFBEA", "#FFFFFA"), crease="#6A6AA0",
        fog=("#E6F7CE", 220, 900), sky=("#86C8FA", "#3888EE"),
        bed="steel", rail="mint", ground="mint", kerb="white_wash", beside="lawn",
        walls=("kraft",), trim="white_wash", step="kraft"),
}
CITIES |= WORLDS
