/*
 * Builds a power-up's row of tier slots from sprites and lights as many as the player has reached.
 * SetupTiers creates the sprites once and then calls ResetTiers, which only shows, hides and moves
 * them. Tier 0 has no slot, so a power-up with n tiers gets n - 1 slots.
 */
#include "game/screens/menu/shop/ui_tier_helper.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(UITierHelper)

namespace {

constexpr float pitch = 66;
// The values are part of the sprite names: MakeSprite puts them into `slotFormat`.
enum Kind { Slot = 1, ActiveSlot, CurSlot };

}  // namespace

Sprite& UITierHelper::MakeSprite(const std::string& name, int kind, int depth, float x) {
  Object& made = MakeObject(name, &object());
  made.layer = object().layer;
  made.SetLocalPosition({x, 0, 0});
  return made.Add<Sprite>([&](Sprite& sprite) {
    sprite.SetSprite(Format(UIPosScalesAndAtlas::Instance().slotFormat, kind));
    sprite.pivot = Side::BottomLeft;
    sprite.depth = depth;
  });
}

void UITierHelper::SetupTiers(PropType type) {
  // The marker doubles as the sign that the row is built. A second call does nothing, even with
  // another type.
  if (curSlot_) return;
  type_ = type;
  const int tiers = Upgrades::upgrades().at(type).numberOfTiers;
  // With 7 tiers this makes 6 slots, at x = 0, 66 and so on up to 330. Each lit sprite lies over
  // its empty one.
  for (int i = 0; i < tiers - 1; ++i) {
    MakeSprite("slot" + ToString(i + 1), Slot, 11, static_cast<float>(i) * pitch);
    activeSlots_.emplace_back(
        &MakeSprite("ActiveSlot" + ToString(i + 1), ActiveSlot, 12, static_cast<float>(i) * pitch));
  }
  curSlot_ = &MakeSprite("CurSlot", CurSlot, 13, 0);
  if (!activeSlots_.empty()) curSlot_->SetSize({activeSlots_.front()->width(), activeSlots_.front()->height()});
  lengthLbl->depth = 14;
  // The sprites have their pivot at the bottom left, so half the size leads to the middle of the
  // slot.
  offset_ = glm::vec3(curSlot_->width() / 2, curSlot_->height() / 2, 0);
  ResetTiers();
}

void UITierHelper::ResetTiers() {
  if (!curSlot_) return;
  const PlayerInfo& player = PlayerInfo::Instance();
  const int reached = player.GetCurrentTier(type_), count = static_cast<int>(activeSlots_.size());
  for (int i = 0; i < count; ++i) activeSlots_[static_cast<std::size_t>(i)]->object().SetActive(i < reached);

  // With 6 slots and tier 3, slots 0 to 2 are lit, and marker and label go to slot 2 at x = 132.
  // At tier 6 the marker disappears but the label stays. At tier 0, or beyond the last slot, both
  // are hidden, which also keeps the index below in range.
  const bool any = reached > 0 && reached <= count;
  curSlot_->object().SetActive(any && reached < count);
  lengthLbl->object().SetActive(any);
  if (!any) return;
  const glm::vec3 position = activeSlots_[static_cast<std::size_t>(reached - 1)]->object().localPosition();
  curSlot_->object().SetLocalPosition(position);
  lengthLbl->object().SetLocalPosition(position + offset_);
  const std::string unit =
      type_ == PropType::scorebooster ? "+" : Strings::Get(LanguageKey::UI_POPUP_TRY_HOVERBOARD_TIME_S);
  lengthLbl->SetText(DecimalText(player.GetPowerupDuration(type_)) + unit);
}

}  // namespace play
