"""Draws pictures with the same formulas as the engine: one sun with a soft ramp, baked occlusion, the palette, fog and
the bend of the world. It uses only what a phone can do: no bounced light, and no shadow maps.
"""
from math import radians

import bpy
import numpy
from mathutils import Vector

import palette
from cities import CITIES, SUN

RAMP_AT = (.0, .48, .66, 1.0)                # the places of the ramp's colours: 0 faces away from the sun, 1 faces it
SKY_AT = (.05, .50, 1.0)                     # the places of fog and sky, from the horizon to 26 degrees above it


class Nodes:
    """A shorthand for Blender's node trees. A call adds a node of a type, with its inputs, and returns its output."""

    def __init__(self, tree):
        self.tree = tree
        tree.nodes.clear()

    def __call__(self, kind, *inputs, output=0, **settings):
        node = self.tree.nodes.new(kind)
        for key, value in settings.items():
            setattr(node, key, value)
        for slot, value in enumerate(inputs):
            if isinstance(value, bpy.types.NodeSocket):
                self.tree.links.new(value, node.inputs[slot])
            else:
                node.inputs[slot].default_value = value
        return node.outputs[output] if node.outputs else node

    def mix(self, share, a, b, blend="MIX"):
        return self("ShaderNodeMixRGB", share, a, b, blend_type=blend)

    def ramp(self, value, places, colours, kind):
        output = self("ShaderNodeValToRGB", value)
        bar = output.node.color_ramp
        bar.interpolation = kind
        while len(bar.elements) < len(places):
            bar.elements.new(1)
        for element, place, colour in zip(bar.elements, places, colours):
            element.position, element.color = place, rgba(colour)
        return output


def rgba(code):
    return (*palette.rgb(code), 1)


WHITE = (1, 1, 1, 1)


class Look:
    """The materials and the sky of one city."""

    def __init__(self, city, palette_path, sun=SUN):
        self.city, self.sun = CITIES[city], Vector(sun).normalized()
        self.palette = bpy.data.images.load(palette_path)
        self.palette.colorspace_settings.name, self.palette.alpha_mode = "Non-Color", "CHANNEL_PACKED"
        self.solid = self.material(self.draw_solid)
        self.shadow = self.material(self.draw_shadow)
        self.glow = self.material(self.draw_glow)
        self.smoke = self.material(self.draw_smoke)
        self.far = self.material(self.draw_far)
        self.draw_sky()

    def material(self, draw):
        material = bpy.data.materials.new(draw.__name__[5:])
        material.use_nodes = True
        nodes = Nodes(material.node_tree)
        nodes("ShaderNodeOutputMaterial", draw(nodes))
        return material

    def colour(self, nodes):
        return nodes("ShaderNodeTexImage", nodes("ShaderNodeUVMap", uv_map="palette"), image=self.palette)

    def baked(self, nodes):
        """The baked value of the points: their occlusion, or how strong a material that fades is there."""
        return nodes("ShaderNodeVertexColor", layer_name="light")

    def fog(self, nodes):
        distance = nodes("ShaderNodeCameraData", output=2)
        return nodes("ShaderNodeMapRange", distance, *self.city["fog"][1:], 0.0, .94, interpolation_type="SMOOTHSTEP")

    def draw_solid(self, nodes):
        colour = self.colour(nodes)
        facing = nodes("ShaderNodeVectorMath", nodes("ShaderNodeNewGeometry", output=1), tuple(self.sun), operation="DOT_PRODUCT", output=1)
        facing = nodes("ShaderNodeMath", facing, .5, .5, operation="MULTIPLY_ADD")
        light = nodes.ramp(facing, RAMP_AT, self.city["ramp"], "EASE")
        light = nodes.mix(1.0, light, nodes.mix(self.baked(nodes), rgba(self.city["crease"]), WHITE), "MULTIPLY")
        light = nodes.mix(colour.node.outputs["Alpha"], WHITE, light)
        lit = nodes.mix(1.0, colour, light, "MULTIPLY")
        return nodes("ShaderNodeEmission", nodes.mix(self.fog(nodes), lit, rgba(self.city["fog"][0])))

    def draw_shadow(self, nodes):
        """Multiplies the picture behind it by the ramp's colour for shadows."""
        tint = nodes.mix(self.baked(nodes), WHITE, rgba(self.city["ramp"][1]))
        return nodes("ShaderNodeBsdfTransparent", nodes.mix(self.fog(nodes), tint, WHITE))

    def draw_glow(self, nodes):
        """Adds its colour to the picture behind it."""
        light = nodes("ShaderNodeEmission", nodes.mix(1.0, self.colour(nodes), self.baked(nodes), "MULTIPLY"))
        return nodes("ShaderNodeAddShader", light, nodes("ShaderNodeBsdfTransparent"))

    def draw_smoke(self, nodes):
        """Covers the picture behind it with its colour."""
        colour = nodes("ShaderNodeEmission", self.colour(nodes))
        return nodes("ShaderNodeMixShader", self.baked(nodes), nodes("ShaderNodeBsdfTransparent"), colour)

    def draw_far(self, nodes):
        """Mixes its colour with the fog, by the baked value."""
        return nodes("ShaderNodeEmission", nodes.mix(self.baked(nodes), rgba(self.city["fog"][0]), self.colour(nodes)))

    def draw_sky(self):
        world = bpy.data.worlds.new("sky")
        bpy.context.scene.world, world.use_nodes = world, True
        nodes = Nodes(world.node_tree)
        down = nodes("ShaderNodeSeparateXYZ", nodes("ShaderNodeNewGeometry", output=4), output=2)
        up = nodes("ShaderNodeMapRange", down, 0.0, -.44, 0.0, 1.0)
        nodes("ShaderNodeOutputWorld", nodes("ShaderNodeBackground", nodes.ramp(up, SKY_AT, (self.city["fog"][0], *self.city["sky"]), "LINEAR")))


def clear():
    bpy.ops.wm.read_factory_settings(use_empty=True)


def camera(at, to, view, parallel=False):
    """`view` is the vertical angle in degrees. If the rays are `parallel`, it is the height of the picture in units."""
    eye = bpy.data.objects.new("camera", bpy.data.cameras.new("camera"))
    bpy.context.scene.collection.objects.link(eye)
    eye.location = at
    eye.rotation_euler = (Vector(to) - Vector(at)).to_track_quat("-Z", "Y").to_euler()
    eye.data.sensor_fit, eye.data.clip_end = "VERTICAL", 4000
    if parallel:
        eye.data.type, eye.data.ortho_scale = "ORTHO", view
    else:
        eye.data.angle = radians(view)
    bpy.context.scene.camera = eye


def bend(drop):
    """Bends the world as the vertex shader does: lowers everything by drop * (distance along the track / 100)²."""
    graph = bpy.context.evaluated_depsgraph_get()
    bent = []
    for instance in graph.object_instances:
        if instance.object.type == "MESH" and not instance.object.hide_render:
            mesh = bpy.data.meshes.new_from_object(instance.object, preserve_all_data_layers=True, depsgraph=graph)
            mesh.transform(instance.matrix_world)
            bent.append(mesh)
    for thing in list(bpy.context.scene.objects):
        bpy.data.objects.remove(thing)
    for mesh in bent:
        points = numpy.empty(len(mesh.vertices) * 3, "f")
        mesh.vertices.foreach_get("co", points)
        points[2::3] -= drop * (points[1::3] / 100) ** 2
        mesh.vertices.foreach_set("co", points)
        bpy.context.scene.collection.objects.link(bpy.data.objects.new(mesh.name, mesh))


def file_settings(compression=100, colours="RGB"):
    """Sets up PNG files without colour management, so that they get exactly the computed colours."""
    scene = bpy.context.scene
    scene.view_settings.view_transform = "Raw"
    settings = scene.render.image_settings
    settings.file_format, settings.color_mode, settings.compression = "PNG", colours, compression
    return scene


def render(path, width=720, height=1280, samples=64, compression=100, background=True):
    scene = file_settings(compression, "RGB" if background else "RGBA")
    scene.render.film_transparent = not background
    scene.render.engine = "CYCLES"
    scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.filter_width = samples, False, 1.3
    scene.cycles.max_bounces, scene.cycles.transparent_max_bounces = 0, 24
    scene.render.resolution_x, scene.render.resolution_y = width, height
    scene.render.filepath = path
    bpy.ops.render.render(write_still=True)


def side_by_side(paths, out, gap=6):
    """Joins pictures of the same height into one."""
    strips = []
    for path in paths:
        picture = bpy.data.images.load(path)
        wide, high = picture.size
        strips += [numpy.array(picture.pixels[:]).reshape(high, wide, 4), numpy.ones((high, gap, 4))]
    pixels = numpy.concatenate(strips[:-1], axis=1)
    joined = bpy.data.images.new("joined", pixels.shape[1], pixels.shape[0])
    joined.colorspace_settings.name = "Non-Color"
    joined.pixels = pixels.ravel()
    joined.save_render(out, scene=file_settings())
