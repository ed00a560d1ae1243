/*
 * Draws a frame camera by camera, in ascending `order`. It sorts the cameras, builds their
 * frustums, updates visibility, and then has the crowd collect the renderers to paint. `ordered_`
 * and `frustums_` are parallel: index i means the same camera in both.
 */
#include "engine/draw/drawing.h"

#include "engine/core/frame.h"
#include "engine/core/object.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/crowd.h"
#include "engine/draw/graphics.h"
#include "engine/draw/renderer.h"

namespace play {

Drawing::Drawing() { frame->draw.Add(this, &Drawing::Draw); }

void Drawing::Add(Camera& camera) { cameras_.push_back(&camera); }
void Drawing::Remove(Camera& camera) { std::erase(cameras_, &camera); }

void Drawing::Draw() {
  ordered_.clear();
  // Cameras of equal `order` stay in the order they were added, because upper_bound inserts behind
  // equals.
  for (Camera* camera : cameras_)
    ordered_.insert(std::upper_bound(ordered_.begin(), ordered_.end(), camera,
                                     [](const Camera* one, const Camera* other) { return one->order < other->order; }),
                    camera);
  frustums_.clear();
  for (const Camera* camera : ordered_) frustums_.emplace_back(*camera);
  // Comes before the window check, so visibility is updated even in frames that draw nothing.
  crowd->TellVisible(frustums_);
  if (!window->drawing()) return;

  graphics->BeginFrame();
  crowd->Update();
  for (std::size_t i = 0; i < ordered_.size(); ++i) {
    if (ordered_[i]->instead) {
      ordered_[i]->instead();
      continue;
    }
    if (covered) continue;
    painter.Begin(*ordered_[i], true);
    seen_.clear();
    crowd->Collect(frustums_[i], seen_);
    for (const Renderer* renderer : seen_) renderer->Draw(painter);
    painter.Finish();
  }
}

}  // namespace play
