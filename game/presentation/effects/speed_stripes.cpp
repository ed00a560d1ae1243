/*
 * Turns speed stripes on and off as flights and helmets start and end. Started subscribes to their
 * events, whose handlers choose between Activate and Deactivate. Activate shows the renderer and
 * fades the colour of material_ from black to that of _OriginalMaterial; Deactivate goes back to
 * black and hides it. Flypack and Game must exist when Started runs.
 */
#include "game/presentation/effects/speed_stripes.h"

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/my_tween.h"
#include "engine/core/the_one.h"
#include "engine/draw/renderer.h"
#include "game/data/helmets.h"
#include "game/presentation/effects/shaders.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/run/game.h"
#include "game/run/states/flypack.h"
#include "game/track/powerups/helmet.h"

namespace play {

DEFINE(SpeedStripes)

namespace {

constexpr glm::vec4 black{0, 0, 0, 1};  // invisible, since the colour is added to the picture

}  // namespace

SpeedStripes* SpeedStripes::Instance() { return TheOne<SpeedStripes>(); }

void SpeedStripes::Started() {
  Flypack& flight = *Flypack::Instance();
  flight.OnDeactivateTurboHeadstart.Add(this, &SpeedStripes::OnStopTurboHeadstart);
  flight.OnStart.Add(this, &SpeedStripes::OnStartFlypack);
  flight.OnStop.Add(this, &SpeedStripes::Deactivate);
  Helmet& board = Helmet::Instance();
  board.OnStartHelmet.Add(this, &SpeedStripes::OnStartHelmet);
  board.OnEndHelmet.Add(this, &SpeedStripes::Deactivate);
  board.OnResumeHelmet.Add(this, &SpeedStripes::OnStartHelmet);
  board.OnPauseHelmet.Add(this, &SpeedStripes::Deactivate);
  board.OnHardReset.Add(this, &SpeedStripes::Deactivate);
  Game::Instance()->OnStageMenuSequence.Add(this, &SpeedStripes::Deactivate);

  // The copy must be made before Deactivate, which writes its colour.
  material_ = _OriginalMaterial->Copy();
  _renderer->materials = {material_};
  Deactivate();
}

void SpeedStripes::Activate(float time) {
  Show(true);
  // An older fade would go on writing the same colour, so it is stopped. The new one begins at
  // black again.
  Stop(fade_);
  fade_ = Start(myTween::To(time, [this](float progress) {
    const int color = Shaders::Instance().MainColor;
    material_->SetColor(color, Lerp(black, _OriginalMaterial->Color(color), progress));
  }));
}

void SpeedStripes::Deactivate() {
  Stop(fade_);
  material_->SetColor(Shaders::Instance().MainColor, black);
  Show(false);
}

void SpeedStripes::Show(bool visible) {
  _renderer->SetEnabled(visible);
  if (_animator) _animator->SetActive(visible);
}

void SpeedStripes::OnStopTurboHeadstart() {
  // The stripes stay if a helmet is active when the headstart ends.
  if (!Helmet::Instance().IsActive) Deactivate();
}
void SpeedStripes::OnStartFlypack(bool isHeadstart) {
  if (isHeadstart) Activate();
  else Deactivate();
}
void SpeedStripes::OnStartHelmet() {
  // Only a helmet with speed brings the stripes; another one also ends those left from before.
  if (Helmets::helmData().at(HelmetModelPreviewFactory::GetCurrentEquippedHelmet()).speed) Activate();
  else Deactivate();
}

}  // namespace play
