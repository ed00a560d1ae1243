#pragma once

#include <stdexcept>
#include <string_view>

namespace play {

class Object;

/// Several objects fit a path, or an index is outside its list.
class PathError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Finds an object by a path of a story, such as `FrontUI/goBtn/icon[2]`. The first name is that of any active object.
/// Each further name is a field that refers to the next object, or else the name of an object at any depth below.
/// Returns null if there is none.
Object* FindByPath(std::string_view path);

/// Whether a path can ever lead to an object: to a loaded one, even if it is hidden, or to one in a layout or scene.
bool CanBeFound(std::string_view path);

}  // namespace play
