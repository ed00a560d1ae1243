#pragma once

#include <deque>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/document.h"

// The format of templates and scenes. A template is one object:
//
//   { "template": "kit/Popup",                       another template or a model; write only what differs from it
//     "tag": "…", "layer": "3DGUI", "active": false, objects below get the same layer, unless they name another
//     "position": [0, 12, 0],                        z may be missing; ["bottom", 140, 74] counts from a side
//     "rotation": [0, 90, 0], "scale": 2,
//     "Label": { "size": [500, 110] },               a component, with its fields, "enabled" and "style"
//     "Label#2": "UI_NAME",                          the second Label; a plain value sets the class's first field
//     "children": {
//       "card/Title": { … },                         changes an object of the template; null removes it
//       "icon": { "behind": "Title" },               comes before its sibling Title, and is drawn behind it
//       "cells": { "times": 6 } } }                  makes cells0 to cells5
//
// A scene is { "first": ["Board"], "objects": { "Board": { … }, … } }. Objects in "first" are made before the others.
//
// If several files describe an object or a record, their members are merged by name. Lists are replaced as a whole.
// Fields that no file sets keep their default from the code.
//
// References are paths: "Rope", "../Lamp", "." for the object itself, "/" for the root object of the file. A reference
// that isn't written finds its target by the field's name: the nearest object below that has this name, or else a
// component of its own object. A list that is named `cells` finds cells0, cells1 …
//
// Actions are written as "OK", "ShowTab(2)", "MainScreen.ShowTab(2)", "../tip Object.Show", or as a list of these.

namespace play {

struct ComponentType;

/// Where a value is in the content, for messages: the value's name, and the location of the value around it. The
/// outermost value of a file has a document instead of a name.
struct SourceLocation {
  std::shared_ptr<const Document> document;  // only for the outermost value
  const SourceLocation* above = nullptr;  // for the outermost value: the location that names this file as its template
  std::string_view name;
  int object = -1;  // only for the outermost value: the index of the object that the file describes; -1: a scene

  const SourceLocation& Outermost() const;
  std::string ToString() const;  // "kit/Popup.json: card/Title"
};

/// What one file says about an object, about one of its properties, or about the object at `path` below it.
struct Definition {
  const Json* value = nullptr;
  const SourceLocation* location = nullptr;
  std::string_view path;
};

struct ComponentPlan {
  const ComponentType* type = nullptr;
  int index = 0;                        // 0 for "Label", 1 for "Label#2"
  std::vector<Definition> definitions;  // later ones win
  bool removed = false;                 // the model's component is to be removed
};

/// One object, as all files together describe it.
struct ObjectPlan {
  std::string name;  // with its number, as in "Lamp#2"
  int parent = -1;
  const SourceLocation* location = nullptr;  // of its last definition
  std::string model;                         // the model file that the object is a copy of, if there is one
  bool mayExist = false;                     // it may already exist, as a part of a parent's model
  bool mustExist = false;                    // it has to exist already, since only objects below it are described
  bool removed = false;                      // it is to be removed from the parent's model
  Definition tag, layer, active, position, rotation, scale;
  std::vector<ComponentPlan> components;
};

/// The description of a tree of objects, merged from all its templates. Any thread can make it. Parents come before
/// their children.
struct Plan {
  std::vector<ObjectPlan> objects;
  std::vector<std::string> files;
  std::vector<std::string> faults;  // each with its file and location
  std::deque<SourceLocation> locations;

  static std::unique_ptr<Plan> OfTemplate(std::shared_ptr<const Document> document);
  static std::unique_ptr<Plan> OfScene(std::shared_ptr<const Document> document);
};

/// Turns "Label#2" into "Label". The number only distinguishes components or objects of the same name.
std::string_view WithoutNumber(std::string_view name);

}  // namespace play
