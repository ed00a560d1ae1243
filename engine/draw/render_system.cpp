/*
 * Runs in the frame's draw phase and shows the world once for each camera, lowest order first.
 * Each camera's frustum decides which renderers are collected, and those fill the shared painter
 * between Begin() and Finish(). A camera with a drawOverride draws through that instead.
 */
#include "engine/draw/render_system.h"

#include "engine/core/frame.h"
#include "engine/core/object.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/culler.h"
#include "engine/draw/graphics.h"
#include "engine/draw/renderer.h"

namespace play {

RenderSystem::RenderSystem() { frame->draw.Add(this, &RenderSystem::Draw); }

void RenderSystem::Add(Camera& camera) { cameras_.push_back(&camera); }
void RenderSystem::Remove(Camera& camera) { std::erase(cameras_, &camera); }

void RenderSystem::Draw() {
  ordered_.clear();
  // Inserting at the upper bound keeps cameras of equal order in the sequence in which they were
  // added.
  for (Camera* camera : cameras_)
    ordered_.insert(std::upper_bound(ordered_.begin(), ordered_.end(), camera,
                                     [](const Camera* one, const Camera* other) { return one->order < other->order; }),
                    camera);
  frustums_.clear();
  for (const Camera* camera : ordered_) frustums_.emplace_back(*camera);
  // Comes before the early return, so visibility is also updated in frames that aren't drawn.
  culler->UpdateVisibility(frustums_);
  if (!window->drawing()) return;

  // While the loading picture hides the world, nobody notices a longer frame.
  graphics->BeginFrame(Graphics::usualUploadBudget * (worldHidden ? 8 : 1));
  culler->Update();
  for (std::size_t i = 0; i < ordered_.size(); ++i) {
    if (ordered_[i]->drawOverride) {
      ordered_[i]->drawOverride();
      continue;
    }
    if (worldHidden) continue;
    painter.Begin(*ordered_[i], Painter::Mode::World);
    visible_.clear();
    culler->Collect(frustums_[i], visible_);
    for (const Renderer* renderer : visible_) renderer->Draw(painter);
    painter.Finish();
  }
}

}  // namespace play
