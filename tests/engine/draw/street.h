/*
 * Builds a whole street out of models, lights it and looks at it through a camera. The constructor
 * makes a root object and a camera and sets the light and the global shader values from the city's
 * entry in a table. After that Put, Lay, Coins and FillForARun hang copies of models below the
 * root, while Horizon hangs its copy below the camera. Pose then freezes a figure in one moment of
 * a clip, and Screenshot captures the window, which has to be open by then.
 */
#pragma once

#include <cstdlib>
#include <map>
#include <string>

#include "engine/content/assets.h"
#include "engine/content/folder.h"
#include "engine/content/gltf.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/device/image.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/light.h"
#include "engine/draw/shader_values.h"

namespace play {

/// A street of one city with its light and the run's camera, for pictures and measurements.
struct Street {
  explicit Street(const std::string& city = "start", float z = 0);

  Object& Put(const std::string& model, float x, float ahead, float up = 0, float yaw = 0);
  void Lay(int from = -80, int to = 700);  // the ground and the scenery beside it
  void Coins(float x, float ahead, int count, float over = 0);
  void Horizon();      // moves with the camera
  void FillForARun();  // everything that a player sees in a run

  // Both points are relative to the root, so a street that was made with another z is seen from
  // the same side.
  void LookFrom(const glm::vec3& from, const glm::vec3& to, float angle);

  std::string city;
  // The street only refers to these objects and doesn't destroy them when it goes out of scope.
  Object& root;
  Object& camera;
};

/// Puts a figure into the pose that it has at this moment of a clip: Pose(courier, "run", "run", 0.2f).
void Pose(Object& figure, const std::string& file, const std::string& clip, float seconds);

/// Opens the screen. It is small unless PICTURES is set, because then somebody will look at the pictures.
inline void OpenScreen() {
  window->OpenOffscreen(std::getenv("PICTURES") ? glm::ivec2(720, 1280) : glm::ivec2(180, 320));
}

/// Takes a picture of the current frame. If the environment variable PICTURES names a folder, saves it there as PNG.
Image Screenshot(const std::string& name);

// Expects 0xRRGGBB and gives an opaque colour with parts from 0 to 1: 0xFFCFA2 has the bytes 255,
// 207 and 162 and becomes about (1, 0.81, 0.64, 1).
inline glm::vec4 Rgb(unsigned code) { return glm::vec4(code >> 16 & 255, code >> 8 & 255, code & 255, 255) / 255.0f; }

struct Atmosphere {
  unsigned ramp[4], crease, horizon, sky;
  glm::vec4 zenith;
  glm::vec2 fog;
};
// The keys are also the names of the folders below "models/" from which a street takes its ground,
// scenery and horizon, so a new city needs both.
inline const std::map<std::string, Atmosphere> atmospheres{
    {"start",
     {{0xEBCBCB, 0xD3ABC0, 0xFFF0DA, 0xFFFCF2}, 0x7A4A7C, 0xFFCFA2, 0xEDC3D2, {0.447f, 0.867f, 1.095f, 1}, {150, 750}}},
    {"mine",
     {{0xA585C8, 0x8A6DB4, 0xFFDCAE, 0xFFEBC8}, 0x3A1F5C, 0x9A4C74, 0x5F3474, {0.442f, 0.538f, 0.672f, 1}, {80, 620}}},
    {"water",
     {{0xD6D2E6, 0xB7BCDC, 0xFFF7E4, 0xFFFFF8},
      0x4F5F9A,
      0xDDF3E0,
      0x8ADAE0,
      {0.391f, 0.775f, 0.938f, 1},
      {160, 750}}}};

inline Street::Street(const std::string& city, float z)
    : city(city), root(MakeObject("street")), camera(MakeObject("camera")) {
  root.SetPosition({0, 0, z});
  camera.tag = "MainCamera";
  camera.Add<Camera>();
  LookFrom({0, 36, -50}, {0, 9, 36}, 62);

  // Throws std::out_of_range for a city that has no entry in the table.
  const Atmosphere& atmosphere = atmospheres.at(city);
  root.Add<Light>([&](Light& light) {
    for (int i = 0; i < 4; ++i) light.ramp[i] = Rgb(atmosphere.ramp[i]);
    light.crease = Rgb(atmosphere.crease);
    light.fog = atmosphere.fog;
    light.zenith = atmosphere.zenith;
  });
  // These values belong to all drawing and not to this street, so a Street that is made later
  // overwrites them.
  globalShaderValues->SetVector(ShaderValueId("_Distort"), {0, -1.6f, 50, 0});
  globalShaderValues->SetColor(ShaderValueId("_SkyGradientBottomColor"), Rgb(atmosphere.horizon));
  globalShaderValues->SetColor(ShaderValueId("_SkyGradientTopColor"), Rgb(atmosphere.sky));
  globalShaderValues->SetColor(ShaderValueId("_FogSilhouetteColor"), Rgb(atmosphere.horizon));
  globalShaderValues->SetColor(ShaderValueId("_ShadowColor"), {0.2f, 0.25f, 0.25f, 0.5f});
  globalShaderValues->SetVector(ShaderValueId("_LightDir"), {-0.62f, 0.66f, -0.42f, 0.6f});
}

inline void Street::LookFrom(const glm::vec3& from, const glm::vec3& to, float angle) {
  camera.SetPosition(root.position() + from);
  // The root's position would cancel out in the direction, so the difference of the two relative
  // points is enough. They must not be equal, because then there is no direction.
  camera.SetRotation(LookRotation(to - from));
  camera.Get<Camera>()->fieldOfView = angle;
}

inline Object& Street::Put(const std::string& model, float x, float ahead, float up, float yaw) {
  // The copy becomes a child of the root, which makes x, up and ahead local to the street.
  Object& thing = Copy(*Load<Template>("models/" + model)->root, &root);
  thing.SetLocalPosition({x, up, ahead});
  thing.SetLocalAngles({0, -yaw, 0});
  return thing;
}

inline void Street::Lay(int from, int to) {
  // The ground comes in steps of 40. With the default range the pieces start at -80, -40 and so on
  // up to 680, which makes 20 of them.
  for (int ahead = from, number = 0; ahead < to; ahead += 40, ++number) {
    const auto start = static_cast<float>(ahead);
    Put(city + "/ground", 0, start);
    for (const int side : {-1, 1}) {
      // Picks one of the models 0 to 11. As 5 and 12 have no common factor, the left side shows
      // all twelve before one comes again. The right side is 3 ahead, and 6 ahead from number 14
      // on: there the left gets 70 % 12 = 10 and the right 76 % 12 = 4.
      const int which = (number * 5 + (side > 0 ? 3 : 0) * (1 + number / 14)) % 12;
      // Stands halfway between two pieces of ground, and the sign of the side turns the two rows
      // in opposite directions.
      Put(city + (city == "mine" ? "/rock_" : "/house_") + std::to_string(which),
          static_cast<float>(side * (city == "mine" ? 46 : 44)), start + 20, 0, static_cast<float>(-90 * side));
    }
  }
  const auto repeat = [&](const std::string& model, float x, int first, int every, float up, float yaw) {
    for (int ahead = first; ahead < to; ahead += every) Put(city + "/" + model, x, static_cast<float>(ahead), up, yaw);
  };
  if (city == "start") {
    // The two sides are out of step, and the trees fall between the lamps. With from = -80 the
    // left lamps stand at -80, 25 and 130, the right ones at -30 and 75, and the trees begin at 2
    // and 52.
    repeat("lamp", -38, from, 105, 1.5f, 0);
    repeat("lamp", 38, from + 50, 105, 1.5f, 180);
    repeat("tree", -40, from + 82, 105, 1.5f, 0);
    repeat("tree", 40, from + 132, 105, 1.5f, 0);
    repeat("bunting", 0, from + 190, 170, 0, 0);
  } else if (city == "mine") {
    repeat("frame", 0, from + 170, 120, 0, 0);
  } else {
    repeat("lilies", -34, from + 40, 40, 0.1f, 0);
    repeat("lilies", 34, from + 40, 40, 0.1f, 0);
    repeat("bridge", 0, from + 240, 260, 0, 0);
  }
}

inline void Street::Coins(float x, float ahead, int count, float over) {
  for (int i = 0; i < count; ++i) {
    // Runs evenly through the range between -1 and 1, and the square below makes an arch of it.
    // With 9 coins and over = 17 the first has -8/9 and hangs at about 3.6 + 0.5, while the middle
    // one has 0 and hangs at 17.5. A count of 0 never gets to the division.
    const float offset = static_cast<float>(2 * i - count + 1) / static_cast<float>(count);
    Put("things/coin", x, ahead + static_cast<float>(i) * 10.5f, over * std::max(0.0f, 1 - offset * offset) + 0.5f,
        static_cast<float>((22 * i + static_cast<int>(2 * x)) % 180));
  }
}

inline void Street::Horizon() {
  Object& far = Copy(*Load<Template>("models/" + city + "/horizon")->root, &camera);
  far.SetLocalPosition({0, -36, 1450});
}

inline void Street::FillForARun() {
  Lay();
  for (const float ahead : {128.0f, 380.0f}) Put("things/train", -20, ahead);
  for (const float ahead : {190.0f, 252.0f, 442.0f, 504.0f}) Put("things/wagon", -20, ahead);
  for (const float ahead : {86.0f, 300.0f, 520.0f}) Put("things/hurdle", 0, ahead);
  for (const float ahead : {64.0f, 340.0f, 600.0f}) Put("things/gate", 20, ahead);
  for (const float ahead : {190.0f, 430.0f}) Put("things/bus", 20, ahead);
  Put("things/magnet", -20, 62, 0, -20);
  for (const float ahead : {44.0f, 200.0f, 400.0f}) Coins(0, ahead, 9, 17);
  Coins(20, 2, 5);
  Pose(Put("figures/courier", 0, 0, 0.3f), "run", "run", 0.12f);
  Pose(Put("figures/chaser", -10, -14), "chaser", "runGuard", 0.1f);
  Horizon();
}

inline void Pose(Object& figure, const std::string& file, const std::string& clip, float seconds) {
  const std::string path = "models/clips/" + file + ".glb";
  const Gltf gltf({path, "", ReadContent(path)}, Gltf::Animations);
  for (const Gltf::Animation& animation : gltf.animations) {
    if (animation.name != clip) continue;
    for (const Gltf::Track& track : animation.tracks) {
      std::size_t key = 0;
      while (key + 1 < track.times.size() && track.times[key + 1] <= seconds) ++key;
      const glm::vec4 value = track.values[key];
      Object* bone = figure.FindBelow(gltf.nodes[track.node].name);
      // A clip may have tracks for bones that this figure lacks; they are passed over.
      if (!bone) continue;
      if (track.property == Gltf::Property::Position) bone->SetLocalPosition(glm::vec3(value));
      // glTF stores a rotation as x, y, z, w, but the quaternion here is built with w first.
      if (track.property == Gltf::Property::Rotation) bone->SetLocalRotation({value.w, value.x, value.y, value.z});
    }
  }
}

inline Image Screenshot(const std::string& name) {
  const Image picture = window->Capture();
  // The picture is returned whether or not it is saved, so measurements work without the variable.
  if (const char* folder = std::getenv("PICTURES")) SavePng(picture, std::string(folder) + "/" + name + ".png");
  return picture;
}

}  // namespace play
