#pragma once

#include <deque>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/document.h"

// What an author writes. A template is one object:
//
//   { "template": "kit/Popup",                       builds on another one, or on a model: only changes are written
//     "tag": "…", "layer": "3DGUI", "active": false, a layer holds for all below that name none
//     "position": [0, 12, 0],                        two numbers will do; ["bottom", 140, 74] counts from a side
//     "rotation": [0, 90, 0], "scale": 2,
//     "Label": { "size": [500, 110] },               a capital letter: a component with its fields, "enabled", "style"
//     "Label#2": "UI_NAME",                          the second one; a plain value stands for the class's first field
//     "children": {
//       "card/Title": { … },                         into what the template has; null takes away
//       "icon": { "behind": "Title" },               before that sibling
//       "cells": { "times": 6 } } }                  cells0 to cells5
//
// A scene is { "first": ["Board"], "objects": { "Board": { … }, … } }: `first` are made before the others.
// Objects and records merge by name, lists are replaced. Fields that aren't written keep the value in the code.
// References are paths ("Rope", "../Lamp", ".", "/" for the file's own root); one that isn't written takes the nearest
// object below with the field's name, else a component of its own object; a list `cells` takes cells0, cells1 …
// Operations: "OK", "ShowTab(2)", "MainScreen.ShowTab(2)", "../tip Object.Show", or a list of them.

namespace play {

struct ComponentType;

/// Where something stands: one named value in a file, and the one around it.
struct Place {
  std::shared_ptr<const Document> document;  // of the outermost one
  const Place* above = nullptr;              // of the outermost one: what named the file as its template
  std::string_view name;
  int object = -1;  // of the outermost one: at which object of the plan the file begins; -1 for a scene

  const Place& Outermost() const;
  std::string Text() const;  // "kit/Popup.json: card/Title"
};

/// A value that one file gives, for the object itself or for what lies at a path below it.
struct Layer {
  const Json* value = nullptr;
  const Place* place = nullptr;
  std::string_view path;
};

struct ComponentPlan {
  const ComponentType* type = nullptr;
  int number = 0;             // among those of the same class that the same plan or model holds
  std::vector<Layer> values;  // later ones win
  bool removed = false;       // from a model
};

/// One object as all files together describe it.
struct ObjectPlan {
  std::string name;  // with its number
  int parent = -1;
  const Place* place = nullptr;  // where it is described last
  std::string model;             // a file of another form that it begins with
  bool mayExist = false;         // in the model that an object above began with
  bool mustExist = false;        // only parts of it were written
  bool removed = false;          // from that model
  Layer tag, layer, active, position, rotation, scale;
  std::vector<ComponentPlan> components;
};

/// A tree of objects with all templates put together, made on the worker; parents come before their children.
struct Plan {
  std::vector<ObjectPlan> objects;
  std::vector<std::string> files;
  std::vector<std::string> faults;  // each with file and place
  std::deque<Place> places;

  static std::unique_ptr<Plan> OfTemplate(std::shared_ptr<const Document> document);
  static std::unique_ptr<Plan> OfScene(std::shared_ptr<const Document> document);
};

/// "Label#2" is a label: what follows "#" only tells several of one name apart.
std::string_view WithoutNumber(std::string_view name);

}  // namespace play
