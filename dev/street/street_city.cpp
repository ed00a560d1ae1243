/*
 * Lays a city's rows along one round of the street when created; on being enabled it writes its
 * sky, fog and shadow colours into values that the cities share, so the one enabled last sets
 * them.
 */
#include "dev/street/street_city.h"

#include "dev/street/street.h"
#include "engine/core/fields.h"
#include "engine/draw/light.h"
#include "engine/draw/shader_values.h"

namespace play {

DEFINE(StreetCity)

void StreetCity::Created() {
  Street& street = *GetAbove<Street>(true);
  for (const StreetRow& row : rows) {
    std::size_t next = 0;
    // Stopping half a gap early keeps rounding from adding a model where the round repeats: with a
    // length of 1600 and one every 40, the 40th and last stands at first + 1560.
    for (float at = row.first; at < row.first + street.length - row.every / 2; at += row.every)
      street.Lay(*row.models.at(next++ % row.models.size())->root, {row.x, row.up, at}, row.turn, object());
  }
}

void StreetCity::Enabled() {
  horizon->SetActive(true);
  commonValues->SetColor(ShaderValue("_SkyGradientBottomColor"), skyBottom);
  commonValues->SetColor(ShaderValue("_SkyGradientTopColor"), skyTop);
  commonValues->SetColor(ShaderValue("_FogSilhouetteColor"), skyBottom);
  commonValues->SetColor(ShaderValue("_ShadowColor"), glm::vec4(glm::vec3(Get<Light>()->crease), 0.45f));
}

void StreetCity::Disabled() {
  if (horizon) horizon->SetActive(false);
}

}  // namespace play
