#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "engine/core/component.h"

namespace play {

class Label;
class Picture;
class Sprite;
struct ImageDownloader;

/// A card that tells of another game and leads to its page: Prefabs/PromotionCard.
class UIInfo : public Component {
 public:
  COMPONENT(UIInfo, image, sprite, download)
  ACTIONS(UIInfo, OnClick)
  Ref<Picture> image;
  Ref<Sprite> sprite;  // of its button
  Ref<Label> download;

  int ID = 0;
  std::string Key;  // the other game's title
  std::string url;  // of its page

  /// The index picks the button's colour. The picture is downloaded unless ImageManager has it.
  void Refresh(int index, const std::string& title, const std::string& imageUrl, const std::string& pageUrl);
  void SetPosition(const glm::vec3& position);
  void OnClick();

  void Created() override { SetEnabled(false); }  // until it has something to show
  void Enabled() override;

 private:
  void OnComplete(bool ok, const ImageDownloader& loader);
  std::string imageUrl_;
};

}  // namespace play
