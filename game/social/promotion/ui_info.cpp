/*
 * Fills one promotion card with a game's title, picture and link, and opens the link on a click. A
 * picture that ImageManager doesn't have is downloaded, and OnComplete puts it on the card later.
 */
#include "game/social/promotion/ui_info.h"

#include "engine/core/delay.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "engine/device/application.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/net/image_downloader.h"
#include "game/net/image_manager.h"

namespace play {

DEFINE(UIInfo)

void UIInfo::Enabled() { download->SetKey("UI_POPUP_PROMOTION_DOWNLOAD_NOW"); }

void UIInfo::Refresh(int index, const std::string& title, const std::string& imageUrl, const std::string& pageUrl) {
  constexpr int colors = 4;
  Key = title;
  url = pageUrl;
  // Kept for OnComplete: cards are reused while swiping, so a late picture is shown only if its
  // URL is still the wanted one.
  imageUrl_ = imageUrl;
  // The sprites are numbered from 1 to 4, so index 5 gives 5 % 4 + 1 = 2.
  sprite->SetSprite("promotion_download_btn" + ToString(index % colors + 1));
  if (const Asset<Texture> known = ImageManager::Instance().GetTexture(imageUrl)) image->SetTexture(known);
  else
    CoroutineC::StartCoroutineC(
        ImageDownloader{.url = imageUrl, .onDownloadComplete = WeakCallback(this, &UIInfo::OnComplete)}.Download());
  // Created disables the card, so the first Refresh is what makes it usable.
  SetEnabled(true);
}

/// The card may show another game by now.
void UIInfo::OnComplete(bool ok, const ImageDownloader& loader) {
  LogInfo(Format("The picture {0} {1}.", loader.url, ok ? "has come" : "hasn't come"));
  if (ok && loader.url == imageUrl_) image->SetTexture(loader.image);
}

void UIInfo::SetPosition(const glm::vec3& position) { object().SetLocalPosition(position); }

void UIInfo::OnClick() {
  if (!url.empty()) OpenExternalUrl(url);
}

}  // namespace play
