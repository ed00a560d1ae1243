#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "engine/core/component.h"

namespace play {

class Label;
class Picture;
class Sprite;
struct ImageDownloader;

/// A card that advertises another game and leads to its page (template Prefabs/PromotionCard).
class UIInfo : public Component {
 public:
  COMPONENT(UIInfo, image, sprite, download)
  ACTIONS(UIInfo, OnClick)
  Ref<Picture> image;
  Ref<Sprite> sprite;  // the background of the button
  Ref<Label> download;

  int ID = 0;       // the card's index in PromotionInfoPopup
  std::string Key;  // the other game's title
  std::string url;  // the URL of the game's page

  /// `index` picks the button's colour. Downloads the picture unless ImageManager has it.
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
