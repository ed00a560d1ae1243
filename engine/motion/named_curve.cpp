/*
 * Looks up a named entry in the "curves" JSON and has ReadJson() fill `value`, which must point to
 * an object of the type that `kind` describes.
 */
#include "engine/motion/named_curve.h"

#include <nlohmann/json.hpp>

#include "engine/content/assets.h"
#include "engine/content/records.h"

namespace play {

void ReadNamedCurve(const std::string& name, const FieldKind& kind, void* value) {
  const Asset<Json> curves = Load<Json>("curves");
  const Json* curve = curves ? Member(*curves, name) : nullptr;
  if (!curve) throw FieldError("content/curves.json has no curve \"" + name + "\"");
  ReadJson(kind, *curve, value);
}

}  // namespace play
