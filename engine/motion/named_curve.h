#pragma once

#include <string>

namespace play {

struct FieldKind;

/// Reads the curve or gradient of this name from content/curves.json. Throws FieldError if there is none.
void ReadNamedCurve(const std::string& name, const FieldKind& kind, void* value);

}  // namespace play
