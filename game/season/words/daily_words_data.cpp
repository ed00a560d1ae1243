#include "game/season/words/daily_words_data.h"

#include "engine/core/global.h"

namespace play {

DailyWordsData& DailyWordsData::Instance() {
  static Global<DailyWordsData> instance;
  return *instance;
}

}  // namespace play
