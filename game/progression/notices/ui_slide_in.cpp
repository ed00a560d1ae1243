/*
 * Slides a card in, counts how long it stays in view, and slides it out again. SetUp fills and
 * sizes the card, ShowAndWait then moves it, and afterwards wasRead tells whether it was in view
 * for at least 1.5 of its 2.5 seconds. Both rely on `secondsInView_`, which the next showing sets
 * back to zero.
 */
#include "game/progression/notices/ui_slide_in.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/widgets/lists/spring.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/ui/widgets/top_edge.h"

namespace play {

DEFINE(UISlideIn)

namespace {

constexpr double secondsToRead = 1.5;

}  // namespace

void UISlideIn::Created() { object().SetLocalPosition(posOff); }

void UISlideIn::SetUp(std::string_view sprite, std::string_view title, std::string_view text, int stars) {
  icon->SetSprite(sprite);
  if (line1) line1->SetText(title);
  line2->SetText(text);
  // With `stars` = 2 and three objects, the first two are switched on and the third off.
  for (const Ref<Object>& each : star) each->SetActive(stars-- > 0);
  Get<Widget>()->SetHeight(RoundHalfEven(line2->contentRectangle().size().y) + aroundText);
}

bool UISlideIn::wasRead() const { return secondsInView_ >= secondsToRead; }

/// Where the card waits: outside the screen, beyond the edge that is nearer to its place.
glm::vec3 UISlideIn::Outside() const {
  const Object* place = object().parent();
  return place && place->localPosition().y < 0 ? -posOff : posOff;
}

Routine UISlideIn::ShowAndWait(Ref<UISlideIn> card, std::function<bool()> shouldLeave) {
  constexpr double maxSeconds = 2.5, leaving = 0.5;
  card->secondsInView_ = 0;
  card->object().SetLocalPosition(card->Outside());
  card->object().SetActive(true);
  while (card && card->secondsInView_ < maxSeconds && !(shouldLeave && shouldLeave())) {
    const bool waits = BesidePause::IsTaken();
    Spring::Begin(card->object(), waits ? card->Outside() : card->posOn);
    co_await NextFrame();
    // Waiting outside costs no time, so an interrupted card still gets its full 2.5 seconds.
    if (!waits && card) card->secondsInView_ += clock.realFrameTime;
  }
  if (!card) co_return;
  Spring::Begin(card->object(), card->Outside());
  co_await RealSeconds(leaving);
  if (card) card->object().SetActive(false);
}

}  // namespace play
