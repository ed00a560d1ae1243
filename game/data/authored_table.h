#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/content/assets.h"
#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// Returns a table that is written as the fields of a component, on the root object of the template at `path`. The
/// table is loaded when it is first needed, and then kept; it doesn't have to be in a scene. Throws std::runtime_error
/// if the file is missing or has no such component.
template <class Table> const Table& AuthoredTable(std::string_view path) {
  static Global<Asset<Template>> file;
  if (!*file) *file = Load<Template>(std::string(path));
  const Table* table = *file ? (*file)->root->template Get<Table>() : nullptr;
  if (!table) throw std::runtime_error("the table " + std::string(path) + " can't be read");
  return *table;
}

}  // namespace play
