#include <filesystem>
#include <fstream>

#include "engine/core/fields.h"
#include "engine/widgets/picture.h"
#include "game/net/image_downloader.h"
#include "game/net/image_manager.h"
#include "game/platform/tavro_sdk.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "CrossPromotionPopup" shows the game whose icon the player has tapped, and a button that leads to its page in the
/// store.
class CrossPopup : public UIBaseScreen {
 public:
  COMPONENT(CrossPopup, bgTexture)
  ACTIONS(CrossPopup, OpenUrl)
  Ref<Picture> bgTexture;  // covers the layout's own picture

  void Show() override {
    UIBaseScreen::Show();
    AdStrategy::CloseGlimbetIconAd();
    bgTexture->SetTexture(Load(AdStrategy::FilePath()));
  }

  void OpenUrl() {
    if (!AdStrategy::StoreUrl().empty()) TavroSdk::Instance().GetApp(AdStrategy::StoreUrl());
    Close();
  }

 private:
  /// Null if the file is missing or isn't a picture. The SDK chooses the file's folder, so `Files` can't read it.
  static Asset<Texture> Load(const std::string& path) {
    std::error_code error;
    const std::uintmax_t size = std::filesystem::file_size(path, error);
    if (error || size > ImageDownloader::maxBytes) return {};
    Bytes bytes(size);
    std::ifstream(path, std::ios::binary).read(reinterpret_cast<char*>(bytes.data()), std::ssize(bytes));
    return ImageManager::Decode(bytes);
  }
};
DEFINE(CrossPopup)

}  // namespace play
