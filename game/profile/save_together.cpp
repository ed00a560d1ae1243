#include "game/profile/save_together.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/binary.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/hash.h"
#include "engine/core/log.h"
#include "engine/device/application.h"
#include "engine/device/disk.h"
#include "engine/device/disk_worker.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "game/profile/clock_memory.h"
#include "game/profile/player_info.h"
#include "game/profile/save_file.h"
#include "game/run/game.h"

namespace play {

namespace {

/// This file exists only while both files are being written. It has the SHA1 of the new profile, then the preferences
/// that belong to it. So writing the profile is the commit point: before it, the journal matches no profile and is
/// ignored; after it, the journal's preferences are the valid ones.
constexpr std::string_view journalName = "preferences.journal";

constexpr double saveInterval = 1, noticeInterval = 60;  // seconds of real time

bool IsInRun() {
  const Game* game = Game::Instance();
  return game && game->IsInGame();
}
bool RunIsMoving() {
  return IsInRun() && !Game::Instance()->isPaused() && !Game::Instance()->isDead && application->focused();
}

/// A callback that waits for a save. Without a deadline, it is called once everything is written, however late that is.
/// With a deadline, it is called by then, and at once after a failure. Its argument says whether everything is written.
struct PendingCallback {
  std::function<void(bool written)> call;
  double deadline = forever;  // real time

  static constexpr double forever = std::numeric_limits<double>::infinity();
};

/// Removes and returns the callbacks that need an answer before the time `by`.
std::vector<PendingCallback> TakeDue(std::vector<PendingCallback>& all, double by) {
  std::vector<PendingCallback> due;
  std::erase_if(all, [&](PendingCallback& each) {
    if (each.deadline >= by) return false;
    due.push_back(std::move(each));
    return true;
  });
  return due;
}

/// The steps of one save. If a step fails, the next try begins with that step.
struct Save {
  std::vector<std::function<void()>> steps;
  std::size_t nextStep = 0;
  /// Once this many steps are done, the others must follow before anything else is written.
  std::size_t commitPoint = std::numeric_limits<std::size_t>::max();
  std::string failure;  // of the last try
  std::string digest;   // of the profile

  bool hasProfile = false, hasPreferences = false, wasRequested = false;
  std::vector<PendingCallback> waiting;

  void Try() {
    failure.clear();
    try {
      for (; nextStep < steps.size(); ++nextStep) steps[nextStep]();
    } catch (const std::exception& error) {
      failure = error.what();
    }
  }
};

/// Decides when each of the two files is written.
class JointSave : public RefTarget {
 public:
  JointSave() {
    *diskWorker;  // creates the worker first, so that it outlives this object
    frame->end.Add(this, &JointSave::OnFrameEnd);
    preferences->beforeSave.Add(this, &JointSave::WriteNow);  // at a pause and at the end of the program
    preferences->SuspendSaving(true);
  }
  ~JointSave() override { diskWorker->WaitUntilDone(); }

  void Request(bool waitsForHalt, PendingCallback callback = {}) {
    requested_ = true;
    if (!waitsForHalt) atOnce_ = true;
    if (callback.call) waiting_.push_back(std::move(callback));
  }
  void MarkProfileDue() { profileIsDue_ = true; }

  bool SaveAll() {
    WriteNow();
    return !failing_;
  }

  void FinishInterrupted(std::string_view loadedPayload) {
    Await();
    writtenDigest_ = Sha1(loadedPayload);
    const std::optional<std::string> journal = ReadFile(files->Resolve(journalName));
    if (!journal || !preferences->open()) return;
    Save& save = save_.emplace();
    save.commitPoint = 0;
    if (journal->starts_with(writtenDigest_)) try {
        preferences->Restore(std::string_view(*journal).substr(writtenDigest_.size()));
        save.steps = {
            [folder = files->folder(), bytes = preferences->TakeBytes()] { Preferences::WriteBytes(folder, bytes); }};
        LogInfo("The last save was interrupted and is now finished");
      } catch (const DamagedData& damage) {
        LogError(std::string("The last save was interrupted and can't be finished: ") + damage.what());
      }
    save.steps.push_back(RemoveJournal());
    Try();
    Await();
  }

 private:
  void OnFrameEnd() {
    Notify(TakeDue(waiting_, clock.realTime), false);
    const bool profileIsDue = std::exchange(profileIsDue_, false);
    if (std::exchange(atOnce_, false)) return WriteNow();
    if (diskWorker->busy()) return;
    Conclude();
    if (clock.realTime < nextTryTime_) return;
    if (save_ && !RunIsMoving()) Try();
    else if (!save_ && IsDue(profileIsDue)) Begin();
  }

  bool IsDue(bool profileIsDue) const {
    const bool due = profileIsDue || preferences->due();
    const bool bothChanged = PlayerInfo::Instance().HasChanges() && preferences->changed();
    if (!bothChanged && !requested_ && !failing_) return due;
    return !RunIsMoving() && (requested_ || (due && clock.gameTime > 3));
  }

  void WriteNow() {
    Await();
    if (save_) {
      Try();
      Await();
    }
    if (save_) return;
    Begin();
    Await();
  }

  /// Starts writing everything that has changed.
  void Begin() {
    PlayerInfo& player = PlayerInfo::Instance();
    Save& save = save_.emplace();
    const std::string profile = player.HasChanges() ? player.Payload() : "";
    save.digest = Sha1(profile);
    save.hasProfile = player.dirty || player.immediatelySave || (player.HasChanges() && save.digest != writtenDigest_);
    save.hasPreferences = preferences->changed();
    if (save.hasPreferences) ClockMemory::Save();
    save.wasRequested = std::exchange(requested_, false);
    save.waiting = std::exchange(waiting_, {});
    player.SetSaved(true);
    try {
      SetSteps(save, profile, save.hasPreferences ? preferences->TakeBytes() : "");
    } catch (const DiskError& failure) {  // the folder can't be listed
      save.steps = {[failure] { throw failure; }};
    }
    Try();
  }

  static void SetSteps(Save& save, const std::string& profile, const std::string& preferenceBytes) {
    const std::string folder = files->folder(), journal = files->Resolve(journalName);
    const auto sync = [folder] { SyncFolder(folder); };
    const bool isJoint = save.hasProfile && save.hasPreferences;
    if (isJoint) {
      save.steps.push_back(
          [=, bytes = save.digest + preferenceBytes, utc = files->NextWriteTime()] { WriteFile(journal, bytes, utc); });
      save.steps.push_back(sync);
    }
    if (save.hasProfile) {
      save.steps.push_back([prepared = SaveFile::Prepare(profile)] { prepared.Write(); });
      if (isJoint) save.commitPoint = save.steps.size();
      save.steps.push_back(sync);
    }
    if (save.hasPreferences) save.steps.push_back([=] { Preferences::WriteBytes(folder, preferenceBytes); });
    if (isJoint) save.steps.push_back(RemoveJournal());
  }

  static std::function<void()> RemoveJournal() {
    return [journal = files->Resolve(journalName), folder = files->folder()] {
      RemoveFile(journal);
      SyncFolder(folder);
    };
  }

  void Try() {
    nextTryTime_ = clock.realTime + saveInterval;
    wasTried_ = true;
    diskWorker->Start([this] { save_->Try(); });
  }

  void Await() {
    diskWorker->WaitUntilDone();
    Conclude();
  }

  /// Handles the outcome of the last try.
  void Conclude() {
    if (!std::exchange(wasTried_, false)) return;
    failing_ = !save_->failure.empty();
    if (failing_) return OnFailure();
    if (save_->hasProfile) {
      writtenDigest_ = save_->digest;
      LogInfo("Save");
    }
    const std::vector<PendingCallback> waiting = std::move(save_->waiting);
    save_.reset();
    Notify(waiting, true);
  }

  void Notify(const std::vector<PendingCallback>& all, bool written) {
    for (const PendingCallback& each : all) try {
        each.call(written && clock.realTime <= each.deadline);
      } catch (...) {
        LogCurrentException(this, "after a save");
      }
  }

  void OnFailure() {
    LogError((save_->hasProfile ? "Error saving player info: " : "The preferences can't be written: ") +
             save_->failure);
    std::vector<PendingCallback> refused = TakeDue(save_->waiting, PendingCallback::forever);
    for (PendingCallback& each : TakeDue(waiting_, PendingCallback::forever)) refused.push_back(std::move(each));
    if (!refused.empty() || (!IsInRun() && clock.realTime >= nextNoticeTime_)) {
      nextNoticeTime_ = clock.realTime + noticeInterval;
      (*cannotSave)();
    }
    if (save_->nextStep < save_->commitPoint) DiscardFailedSave();
    Notify(refused, false);
  }

  /// Discards the failed save, and marks its changes as unsaved.
  void DiscardFailedSave() {
    if (save_->hasProfile) PlayerInfo::Instance().SetSaved(false);
    if (save_->hasPreferences) preferences->MarkChanged();
    requested_ = requested_ || save_->wasRequested;
    std::ranges::move(save_->waiting, std::back_inserter(waiting_));
    save_.reset();
  }

  bool requested_ = false, profileIsDue_ = false;
  bool atOnce_ = false;  // save at the end of this frame, even during a moving run
  std::vector<PendingCallback> waiting_;
  std::optional<Save> save_;                     // in progress, or failed halfway and still to be finished
  bool wasTried_ = false;                        // Conclude() has yet to handle the last try
  bool failing_ = false;                         // the last try has failed
  std::string writtenDigest_;                    // digest of the profile on the disk
  double nextTryTime_ = 0, nextNoticeTime_ = 0;  // real time: earliest next try, and earliest next `cannotSave`
};
Global<JointSave> jointSave;

}  // namespace

void SaveTogether(std::function<void()> onceWritten) {
  PendingCallback callback;
  if (onceWritten) callback.call = [call = std::move(onceWritten)](bool) { call(); };
  jointSave->Request(RunIsMoving(), std::move(callback));
}
void TrySaveTogether(std::function<void(bool written)> then) {
  constexpr double timeout = 3;
  preferences->MarkChanged();  // otherwise a save without changes would succeed even on a full disk
  jointSave->Request(RunIsMoving(), {std::move(then), clock.realTime + timeout});
}
void SaveTogetherAtOnce() { jointSave->Request(false); }

void RequireReadableSaves() {
  ReadFile(files->Resolve(journalName));
  try {
    SaveFile::Load();
  } catch (const DiskError&) {
    throw;
  } catch (const std::runtime_error&) {  // there is no save, or all are damaged: a new profile begins
  }
}

void MarkProfileDue() { jointSave->MarkProfileDue(); }
bool SaveAll() { return jointSave->SaveAll(); }
void FinishInterruptedSave(std::string_view loadedPayload) { jointSave->FinishInterrupted(loadedPayload); }

}  // namespace play
