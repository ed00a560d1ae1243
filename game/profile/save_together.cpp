#include "game/profile/save_together.h"

#include <utility>
#include <vector>

#include "engine/core/binary.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/hash.h"
#include "engine/core/log.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"

namespace play {

namespace {

/// Exists only while the two files are written: the SHA1 of the new profile, then the preferences that belong to it.
/// So writing the profile is the one step that decides: before it the journal fits no profile, after it it counts.
constexpr std::string_view journal = "preferences.journal";
constexpr double retrySeconds = 1;

/// Without the focus its time stands still.
bool RunIsMoving() {
  const Game* game = Game::Instance();
  return game && game->IsInGame() && !game->isPaused() && !game->isDead && clock.timeScale > 0;
}

class JointSave : public Listener {
 public:
  JointSave() {
    frame->over.Add(this, &JointSave::FrameOver);
    preferences->beforeSave.Add(this, &JointSave::Write);  // at a pause and at the end of the program
  }

  bool due() const { return due_; }

  void Ask(bool waitsForHalt, std::function<void()> onceWritten = {}) {
    SetDue(true);
    if (!waitsForHalt) atOnce_ = true;
    if (onceWritten) waiting_.push_back(std::move(onceWritten));
  }

 private:
  /// The preferences' own timer must not write a claim ahead of its goods.
  void SetDue(bool due) {
    due_ = due;
    preferences->SetHeld(due);
  }

  void FrameOver() {
    if (due_ && (atOnce_ || (clock.realTime >= retryAt_ && !RunIsMoving()))) Write();
  }

  void Write() {
    if (!due_) return;
    atOnce_ = false;
    PlayerInfo& player = PlayerInfo::Instance();
    files->Write(journal, Sha1(player.Payload()) + preferences->Encode());
    if (!player.Save()) {
      retryAt_ = clock.realTime + retrySeconds;
      return;
    }
    SetDue(false);
    preferences->Save();
    files->Delete(journal);
    for (const std::function<void()>& call : std::exchange(waiting_, {})) try {
        call();
      } catch (...) {
        LogCaught(this, "after a save");
      }
  }

  bool due_ = false, atOnce_ = false;  // at the end of this frame, whatever the run does
  double retryAt_ = 0;                 // real time
  std::vector<std::function<void()>> waiting_;
};
Global<JointSave> jointSave;

}  // namespace

void SaveTogether(std::function<void()> onceWritten) { jointSave->Ask(RunIsMoving(), std::move(onceWritten)); }
void SaveTogetherAtOnce() { jointSave->Ask(false); }

bool SaveTogetherIsDue() { return jointSave->due(); }

void FinishInterruptedSave(std::string_view loadedPayload) {
  *jointSave;  // made now, so that no frame of a run has to
  const std::optional<Bytes> bytes = files->ReadBytes(journal);
  if (!bytes) return;
  const std::string_view content(reinterpret_cast<const char*>(bytes->data()), bytes->size());
  if (const std::string digest = Sha1(loadedPayload); content.starts_with(digest)) try {
      preferences->Restore(content.substr(digest.size()));
      preferences->Save();
      LogInfo("The last save was interrupted and is now finished");
    } catch (const DamagedData& damage) {
      LogError(std::string("The last save was interrupted and can't be finished: ") + damage.what());
    }
  files->Delete(journal);
}

}  // namespace play
