#pragma once

#include <stdexcept>
#include <string_view>

namespace play {

class Object;

/// Several things fit a path, or an index lies outside its list.
class PathError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// What a story means by `FrontUI/goBtn/icon[2]`: any active object, then what an authored field of it refers to, else
/// an object at any depth below it. Null when there is none.
Object* FindByPath(std::string_view path);

/// Whether it can lead to anything: to an object that is loaded, also a hidden one, or to one of a layout or scene.
bool CanBeFound(std::string_view path);

}  // namespace play
