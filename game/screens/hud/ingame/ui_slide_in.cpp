/*
 * Fills a card with an icon, texts and stars, and plays its visit: Pass springs it from posOff to
 * posOn, holds it there and springs it back.
 */
#include "game/screens/hud/ingame/ui_slide_in.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/lists/spring.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/ui/widgets/top_edge.h"

namespace play {

DEFINE(UISlideIn)

void UISlideIn::Created() { object().SetLocalPosition(posOff); }

void UISlideIn::SetUp(std::string_view sprite, std::string_view title, std::string_view text, int stars) {
  icon->SetSprite(sprite);
  if (line1) line1->SetText(title);
  line2->SetText(text);
  // With stars at 2 and three objects, the tests see 2, 1 and 0, so the first two light up.
  for (const Ref<Object>& each : star) each->SetActive(stars-- > 0);
  Get<Widget>()->SetHeight(line2->height() + aroundText);
}

Routine UISlideIn::Pass(Ref<UISlideIn> card) {
  constexpr double inView = 2.5, leaving = 0.5;
  card->object().SetActive(true);
  // Time counts only while BesidePause is free; otherwise the card withdraws and keeps its
  // remaining time. It may be destroyed during any wait, hence the repeated tests.
  for (double seen = 0; card && seen < inView;) {
    const bool waits = BesidePause::IsTaken();
    Spring::Begin(card->object(), waits ? card->posOff : card->posOn);
    co_await NextFrame();
    if (!waits) seen += clock.realFrameTime;
  }
  if (!card) co_return;
  Spring::Begin(card->object(), card->posOff);
  co_await RealSeconds(leaving);
  if (card) card->object().SetActive(false);
}

}  // namespace play
