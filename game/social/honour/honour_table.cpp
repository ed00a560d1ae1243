/*
 * Turns sorted rows and their bands into a flat list of lines, and fills the table's cells from
 * it. ShowSeason works on the list of HornorScore, and ShowFriends on rows that it is given. Both
 * keep copies in rows_ and bands_, and hand Fill to the table, which calls it with a cell and a
 * line. A line holds only a kind and an index into one of these copies, so the copies must belong
 * to the lines that the table has. Taps come back from the cells and open the tips.
 */
#include "game/social/honour/honour_table.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/social/honour/honour_band_cell.h"
#include "game/social/honour/hornor_reward_cell.h"
#include "game/social/lists/tip_bubble.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(HonourTable)

namespace {

// Only the first row with IsME counts as the player's own. If there is none, the search ends at
// rows.size(), which equals no valid index, so the line is an ordinary one.
RankTable::Line LineOf(const std::vector<HornorRankInfo>& rows, std::size_t index) {
  const auto own = std::ranges::find_if(rows, &HornorRankInfo::IsME);
  const bool isOwn = own - rows.begin() == static_cast<std::ptrdiff_t>(index);
  return {isOwn ? RankTable::Own : RankTable::Row, static_cast<int>(index)};
}

// Levels start at 1 and are clamped to the colours that exist: with 6 colours, level 8 gets the
// sixth. `colors` must not be empty.
glm::vec4 ColorOf(const std::vector<glm::vec4>& colors, int level) {
  return colors.at(static_cast<std::size_t>(std::clamp(level, 1, static_cast<int>(colors.size())) - 1));
}

std::string NameOf(int level) { return std::string(Strings::Get(HornorScore::GetRankHornorKey(level))); }

}  // namespace

std::string HonourMedal(int level) { return "rank_iocn_honor" + ToString(std::clamp(level, 1, lastHonourLevel)); }

std::vector<RankTable::Line> LinesUnderBands(std::vector<HornorRankInfo>& rows,
                                             const std::vector<HornorScore::RankReward>& bands) {
  std::vector<RankTable::Line> lines;
  std::size_t titles = 0;
  // `titles` is the index of the next title and also the level, from 1, of the band whose title
  // was added last.
  const auto addTitle = [&] { lines.push_back({RankTable::Title, static_cast<int>(titles++)}); };
  if (rows.empty() || bands.empty()) return lines;
  addTitle();
  // With a single band, the result is its title alone, without rows.
  if (bands.size() < 2) return lines;

  const bool nobodyHasRun = rows.size() == 1 && rows.front().score == 0;
  rows.front().hornorlevel = "1";
  if (!nobodyHasRun) lines.push_back(LineOf(rows, 0));
  addTitle();
  // With upper limits of 500 and 100 in the third and fourth band, a score of 450 adds the third
  // title and gets level 3. A following 80 adds the fourth and gets level 4. A band that no row
  // falls into still gets its title.
  for (std::size_t row = 1; row < rows.size(); ++row) {
    while (titles < bands.size() && rows[row].score <= bands[titles].max) addTitle();
    rows[row].hornorlevel = ToString(titles);
    lines.push_back(LineOf(rows, row));
  }
  while (titles < bands.size()) addTitle();
  // A lone player without a score goes below all titles, instead of under the champion's.
  if (nobodyHasRun) lines.push_back(LineOf(rows, 0));
  return lines;
}

// ---- rows

void HonourTable::ShowSeason(bool fromTheTop) {
  HornorScore& season = HornorScore::Instance();
  // This must come before the copy into rows_, because it writes the levels that Fill reads from
  // there.
  std::vector<RankTable::Line> lines = LinesUnderBands(season.toprun, season.topreward);
  rows_ = season.toprun;
  bands_ = season.topreward;
  honourTip->Hide();
  const auto fill = std::bind_front(&HonourTable::Fill, this);
  if (fromTheTop) table->Show(std::move(lines), fill);
  else table->Refresh(std::move(lines), fill);
}

void HonourTable::ShowFriends(std::vector<HornorRankInfo> rows) {
  rows_ = std::move(rows);
  // Without bands, Fill leaves out the band colours. It can't look for a title either, because
  // only Row and Own lines follow.
  bands_.clear();
  std::vector<RankTable::Line> lines;
  for (std::size_t row = 0; row < rows_.size(); ++row) lines.push_back(LineOf(rows_, row));
  table->Show(std::move(lines), std::bind_front(&HonourTable::Fill, this));
}

void HonourTable::Fill(RankCell& cell, RankTable::Line line) {
  const auto index = static_cast<std::size_t>(line.index);
  if (line.kind == RankTable::Title) return cell.Get<HonourBandCell>()->Refresh(bands_[index], line.index);
  HornorRewardCell& row = *cell.Get<HornorRewardCell>();
  row.Refresh(rows_[index]);
  row.RefreshIndex(line.index + 1);
  if (bands_.empty()) return;
  const int level = ParseInt(rows_[index].hornorlevel).value_or(lastHonourLevel);
  // The size is checked first, so the last row never looks at a next one. With levels 2, 2 and 3,
  // the second row ends its band.
  const bool isLastInBand = index + 1 == rows_.size() || rows_[index + 1].hornorlevel != rows_[index].hornorlevel;
  row.RefreshBand(ColorOf(BgColors, level), ColorOf(LineColors, level), isLastInBand);
}

// ---- tips

void HonourTable::onClickHornorTipShow(const glm::vec3& position, bool isMe, int lasthornorLevel) {
  const LanguageKey key = isMe ? LanguageKey::RANK_HORNOR_TIP_MY : LanguageKey::RANK_HORNOR_TIP_OTHER;
  HornorTipLab->SetText(Format(Strings::Get(key), NameOf(lasthornorLevel)));
  honourTip->Open(position);
}

void HonourTable::onClickHornorTitleShow(const glm::vec3& position, int band) {
  const HornorScore::RankReward& reward = bands_.at(static_cast<std::size_t>(band));
  HornorTitleLab->SetText(Format(Strings::Get(LanguageKey::RANK_HONOR_REWARD), NameOf(band + 1)));
  // The champion's band has a fixed text, because its first place doesn't depend on a minimum
  // score.
  if (band == 0) TitlePointLab->SetKey(ToString(LanguageKey::HONOR_NO1_REWARD));
  else
    TitlePointLab->SetText(
        Format(Strings::Get(LanguageKey::RANK_HORNOR_SCORE), "[FFDF00]" + AmountText(reward.min) + "[-]"));
  bandReward->FreshRewardTip(reward.type(), reward.amount());
  bandTip->Open(position);
}

void HonourTable::onClickHornorTipClose() {
  honourTip->Close();
  bandTip->Close();
}

void HonourTable::Disabled() {
  honourTip->Hide();
  bandTip->Hide();
}

}  // namespace play
