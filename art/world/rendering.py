"""Draws pictures with the same formulas as the engine: one sun with a soft ramp, baked occlusion, the palette, fog and
the bend of the world. It uses only what a phone can do: no bounced light, and no shadow maps.
"""
from math import radians

import bpy
import numpy
from mathutils import Vector

import palette
from cities import CITIES, SUN

RAMP_POSITIONS = (.0, .48, .66, 1.0)         # of the ramp's colours: 0 faces away from the sun, 1 faces it
SKY_POSITIONS = (.05, .50, 1.0)              # of fog and sky, from the horizon to 26 degrees above it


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

    def mix(self, factor, a, b, blend="MIX"):
        return self("ShaderNodeMixRGB", factor, a, b, blend_type=blend)

    def ramp(self, value, positions, colours, kind):
        output = self("ShaderNodeValToRGB", value)
        bar = output.node.color_ramp
        bar.interpolation = kind
        while len(bar.elements) < len(positions):
            bar.elements.new(1)
        for element, position, colour in zip(bar.elements, positions, colours):
            element.position, element.color = position, rgba(colour)
        return output


def rgba(code):
    return (*palette.rgb(code), 1)


WHITE = (1, 1, 1, 1)


class Materials:
    """The materials and the sky of one city."""

    def __init__(self, city, palette_path, sun=SUN):
        self.city, self.sun = CITIES[city], Vector(sun).normalized()
        self.palette = bpy.data.images.load(palette_path)
        self.palette.colorspace_settings.name, self.palette.alpha_mode = "Non-Color", "CHANNEL_PACKED"
        self.solid = self.material(self.solid_shader)
        self.shadow = self.material(self.shadow_shader)
        self.glow = self.material(self.glow_shader)
        self.smoke = self.material(self.smoke_shader)
        self.far = self.material(self.far_shader)
        self.add_sky()

    def material(self, shader):
        material = bpy.data.materials.new(shader.__name__.removesuffix("_shader"))
        material.use_nodes = True
        nodes = Nodes(material.node_tree)
        nodes("ShaderNodeOutputMaterial", shader(nodes))
        return material

    def colour(self, nodes):
        return nodes("ShaderNodeTexImage", nodes("ShaderNodeUVMap", uv_map="palette"), image=self.palette)

    def baked_light(self, nodes):
        """The baked value of the points: their occlusion, or how strong a material that fades is there."""
        return nodes("ShaderNodeVertexColor", layer_name="light")

    def fog(self, nodes):
        distance = nodes("ShaderNodeCameraData", output=2)
        return nodes("ShaderNodeMapRange", distance, *self.city["fog"][1:], 0.0, .94, interpolation_type="SMOOTHSTEP")

    def solid_shader(self, nodes):
        colour = self.colour(nodes)
        facing = nodes("ShaderNodeVectorMath", nodes("ShaderNodeNewGeometry", output=1), tuple(self.sun), operation="DOT_PRODUCT", output=1)
        facing = nodes("ShaderNodeMath", facing, .5, .5, operation="MULTIPLY_ADD")
        light = nodes.ramp(facing, RAMP_POSITIONS, self.city["ramp"], "EASE")
        light = nodes.mix(1.0, light, nodes.mix(self.baked_light(nodes), rgba(self.city["crease"]), WHITE), "MULTIPLY")
        light = nodes.mix(colour.node.outputs["Alpha"], WHITE, light)
        lit = nodes.mix(1.0, colour, light, "MULTIPLY")
        return nodes("ShaderNodeEmission", nodes.mix(self.fog(nodes), lit, rgba(self.city["fog"][0])))

    def shadow_shader(self, nodes):
        """Multiplies the picture behind it by the ramp's colour for shadows."""
        tint = nodes.mix(self.baked_light(nodes), WHITE, rgba(self.city["ramp"][1]))
        return nodes("ShaderNodeBsdfTransparent", nodes.mix(self.fog(nodes), tint, WHITE))

    def glow_shader(self, nodes):
        """Adds its colour to the picture behind it."""
        light = nodes("ShaderNodeEmission", nodes.mix(1.0, self.colour(nodes), self.baked_light(nodes), "MULTIPLY"))
        return nodes("ShaderNodeAddShader", light, nodes("ShaderNodeBsdfTransparent"))

    def smoke_shader(self, nodes):
        """Covers the picture behind it with its colour."""
        colour = nodes("ShaderNodeEmission", self.colour(nodes))
        return nodes("ShaderNodeMixShader", self.baked_light(nodes), nodes("ShaderNodeBsdfTransparent"), colour)

    def far_shader(self, nodes):
        """Mixes its colour with the fog, by the baked value."""
        return nodes("ShaderNodeEmission", nodes.mix(self.baked_light(nodes), rgba(self.city["fog"][0]), self.colour(nodes)))

    def add_sky(self):
        world = bpy.data.worlds.new("sky")
        bpy.context.scene.world, world.use_nodes = world, True
        nodes = Nodes(world.node_tree)
        down = nodes("ShaderNodeSeparateXYZ", nodes("ShaderNodeNewGeometry", output=4), output=2)
        up = nodes("ShaderNodeMapRange", down, 0.0, -.44, 0.0, 1.0)
        nodes("ShaderNodeOutputWorld", nodes("ShaderNodeBackground", nodes.ramp(up, SKY_POSITIONS, (self.city["fog"][0], *self.city["sky"]), "LINEAR")))


def clear():
    bpy.ops.wm.read_factory_settings(use_empty=True)


def camera(position, target, size, orthographic=False):
    """`size` is the vertical angle in degrees. If the rays are `orthographic`, it is the height of the picture in units."""
    obj = bpy.data.objects.new("camera", bpy.data.cameras.new("camera"))
    bpy.context.scene.collection.objects.link(obj)
    obj.location = position
    obj.rotation_euler = (Vector(target) - Vector(position)).to_track_quat("-Z", "Y").to_euler()
    obj.data.sensor_fit, obj.data.clip_end = "VERTICAL", 4000
    if orthographic:
        obj.data.type, obj.data.ortho_scale = "ORTHO", size
    else:
        obj.data.angle = radians(size)
    bpy.context.scene.camera = obj


def bend(drop):
    """Bends the world as the vertex shader does: lowers everything by drop * (distance along the track / 100)²."""
    graph = bpy.context.evaluated_depsgraph_get()
    bent = []
    for instance in graph.object_instances:
        if instance.object.type == "MESH" and not instance.object.hide_render:
            mesh = bpy.data.meshes.new_from_object(instance.object, preserve_all_data_layers=True, depsgraph=graph)
            mesh.transform(instance.matrix_world)
            bent.append(mesh)
    for obj in list(bpy.context.scene.objects):
        bpy.data.objects.remove(obj)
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
        width, height = picture.size
        strips += [numpy.array(picture.pixels[:]).reshape(height, width, 4), numpy.ones((height, gap, 4))]
    pixels = numpy.concatenate(strips[:-1], axis=1)
    joined = bpy.data.images.new("joined", pixels.shape[1], pixels.shape[0])
    joined.colorspace_settings.name = "Non-Color"
    joined.pixels = pixels.ravel()
    joined.save_render(out, scene=file_settings())
