#include "engine/device/files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <fstream>

#include "engine/core/clock.h"
#include "engine/device/disk.h"
#include "tests/support/logged_errors.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(Files, KeepWhatWasWritten) {
  Stage stage;
  const std::string binary("\0\xFF\r\n\x80", 5);
  EXPECT_TRUE(files->Write("Rank/allRank", binary));
  const std::optional<Bytes> bytes = files->ReadBytes("./Rank//allRank");
  ASSERT_TRUE(bytes);
  EXPECT_EQ(std::string(reinterpret_cast<const char*>(bytes->data()), bytes->size()), binary);
  EXPECT_EQ(files->ReadText("Rank/allRank"), std::string("\0\uFFFD\r\n\uFFFD", 9));
  EXPECT_TRUE(files->Write("Rank/allRank", ""));
  EXPECT_EQ(files->ReadText("Rank/allRank"), "");

  files->Write("Rank/b", "1");
  files->Write("Rank/B", "2");
  files->MakeFolder("Rank/old/older");
  EXPECT_EQ(files->List("Rank"), std::vector<std::string>({"B", "allRank", "b"}));
  EXPECT_EQ(files->List("none"), std::vector<std::string>());
  EXPECT_EQ(files->ReadText("Rank"), std::nullopt) << "a folder isn't a file";
  EXPECT_EQ(files->ReadText("none"), std::nullopt);

  EXPECT_TRUE(files->Delete("Rank"));
  EXPECT_FALSE(files->Exists("Rank/b"));
  EXPECT_FALSE(files->Delete("Rank"));
}

TEST(Files, NeverLeaveThePlayersFolder) {
  Stage stage;
  const std::string_view outside[] = {
      "", "/etc/passwd", "..", "../other", "Images/../../other", "a/..", std::string_view("a\0b", 3)};
  for (const std::string_view path : outside) {
    EXPECT_THROW(files->ReadText(path), std::invalid_argument) << path;
    EXPECT_THROW(files->Write(path, ""), std::invalid_argument) << path;
    EXPECT_THROW(files->Delete(path), std::invalid_argument) << path;
    EXPECT_THROW(files->List(path), std::invalid_argument) << path;
  }
  EXPECT_THROW(files->Delete("."), std::invalid_argument);
  EXPECT_TRUE(files->Write("..a/b..", "two dots in a name are fine"));
}

TEST(Files, AreStampedInTheOrderOfTheirWriting) {
  ExpectError("A file's time can't be set");
  Stage stage;
  files->Write("a", "");
  files->Write("b", "");
  EXPECT_LT(*files->WriteTime("a"), *files->WriteTime("b"));
  EXPECT_EQ(ToString(*files->WriteTime("a")), "01/02/2030 12:00:00");
  clock.SetUtc(DateTime(2029, 5, 6));
  files->Write("c", "");
  EXPECT_LT(*files->WriteTime("b"), *files->WriteTime("c")) << "even after the clock was set back";

  // Once all files have been back-dated, a new one gets the current time again.
  for (const char* name : {"a", "b", "c"}) files->SetWriteTime(name, *files->WriteTime(name) - Duration::Days(300));
  files->Write("d", "");
  EXPECT_EQ(*files->WriteTime("d"), clock.utc());
  EXPECT_LT(*files->WriteTime("c"), *files->WriteTime("d"));
  EXPECT_FALSE(files->SetWriteTime("none", clock.utc()));
  EXPECT_EQ(files->WriteTime("none"), std::nullopt);
}

TEST(Files, KeepTheOldWhenTheNewCantBeWritten) {
  Stage stage;
  files->Write("kept", "old");
  files->MakeFolder("kept.new");  // the new version would first be written to this name
  EXPECT_FALSE(files->Write("kept", "new"));
  EXPECT_EQ(files->ReadText("kept"), "old");
  EXPECT_EQ(stage.Errors(), 1);
  EXPECT_THROW(files->Open("/proc/none"), std::runtime_error);
}

/// Root may write everywhere. So if root runs this test, it continues as the user "nobody".
TEST(Files, TellAnEmptyFolderThatCantBeWrittenFromASaveThatCantBeRead) {
  const Stage stage;
  const std::string folder = (stage.folder / "locked").string();
  std::filesystem::create_directory(folder);
  chmod(stage.folder.c_str(), 0755);
  chmod(folder.c_str(), 0555);
  const uid_t before = getuid(), nobody = 65534;
  if (before == 0) ASSERT_EQ(setresuid(nobody, nobody, 0), 0);
  std::string message;
  try {
    Files().Open(folder);
  } catch (const DiskError&) {
    message = "a save";
  } catch (const std::runtime_error& error) {
    message = error.what();
  }
  if (before == 0) ASSERT_EQ(setresuid(0, 0, 0), 0);
  EXPECT_NE(message.find("Choose another with --data"), message.npos) << message;
}

TEST(Files, BelongToOneGameAtATime) {
  Stage stage;
  const std::string folder = files->folder();
  EXPECT_THROW(Files().Open(folder), FolderInUse);
  GlobalBase::ResetAll();  // the first game ends
  Files second;
  second.Open(folder);
  EXPECT_THROW(files->Open(folder), FolderInUse);
}

}  // namespace
}  // namespace play
