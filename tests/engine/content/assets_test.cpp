/*
 * Checks how assets are found, loaded, shared and dropped, with a small asset type, Sheet, and
 * content that each test writes for itself. A request finds its file by name, ending or key, the
 * file is read away from the frame, and the result arrives when a frame runs; Load gives it at
 * once. The tests therefore write files, make a request, run frames and then look at the result,
 * or at the error the request or the content reports. Sheet counts its living instances, which
 * shows when an asset is really gone.
 */
#include "engine/content/assets.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <thread>

#include "engine/content/json.h"
#include "engine/content/scenes.h"
#include "engine/core/fields.h"
#include "tests/engine/content/test_content.h"

namespace play {
namespace {

/// An asset whose file may name a text, which is loaded while the file is being read.
struct Sheet {
  std::string text;
  Asset<TextAsset> other;
  // Atomic because sheets can be made on the worker thread while the test's thread reads the
  // count.
  static inline std::atomic<int> alive = 0;
  Sheet() { ++alive; }
  ~Sheet() { --alive; }
  static std::shared_ptr<Sheet> Read(const AssetSource& source) {
    auto sheet = std::make_shared<Sheet>();
    sheet->text.assign(reinterpret_cast<const char*>(source.bytes.data()), source.bytes.size());
    // The text of this exception becomes the request's error, with the file's name in front.
    if (sheet->text == "bad") throw std::runtime_error("it isn't a sheet");
    // The four letters of "see " are cut off, so "see b" loads the text "b" from within this read.
    if (sheet->text.starts_with("see ")) sheet->other = Load<TextAsset>(sheet->text.substr(4));
    // The part is what follows # in the requested name: "Text/Helm#part" gives "sheetpart".
    sheet->text += source.part;
    return sheet;
  }
};
DEFINE_ASSET(Sheet, ".sheet", ".page")

class Holder : public Component {
 public:
  COMPONENT(Holder, sheet, more)
  Asset<Sheet> sheet;
  std::vector<Asset<Sheet>> more;
};
DEFINE(Holder)

/// Runs frames until the request is done, with short pauses in which the worker thread can load.
template <class R> void RunUntilDone(const R& request) {
  // The limit turns a request that never finishes into a failed expectation instead of a test that
  // hangs.
  for (int i = 0; i < 5000 && !request.done(); ++i) {
    frame->Run(1 / 60.0);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
}

class Assets : public testing::Test {
 protected:
  TestContent content;
};

TEST_F(Assets, TheRequestedTypeChoosesBetweenFilesOfOneName) {
  content.Write("Text/Helm.txt", "{\"a\": 1}");
  content.Write("Text/Helm.page", "page");
  content.Write("Text/Helm.sheet", "sheet");
  // Helm.page would fit a Sheet as well, but the ending .sheet is expected to win.
  EXPECT_EQ(Load<Sheet>("text/HELM")->text, "sheet");
  EXPECT_EQ(Load<TextAsset>("Text/Helm")->text, "{\"a\": 1}");
  EXPECT_EQ(Int((*Load<Json>("Text/Helm"))["a"]), 1);
  EXPECT_EQ(Load<Sheet>("Text/Helm#part")->text, "sheetpart");
  // Names that differ only in case must lead to the same instance, not to two equal ones.
  EXPECT_EQ(Load<Sheet>("Text/Helm").get(), Load<Sheet>("text/helm").get());
}

TEST_F(Assets, ArriveAtTheBeginningOfAFrame) {
  content.Write("a.sheet", "a");
  AssetRequest<Sheet> request("a");
  // The pause gives the worker time to read the file, yet the request may not be done, because no
  // frame has run.
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  EXPECT_FALSE(request.done());
  EXPECT_LT(request.progress(), 1);
  RunUntilDone(request);
  EXPECT_TRUE(request.succeeded());
  EXPECT_EQ(request.progress(), 1);
  EXPECT_EQ(request.result()->text, "a");
}

TEST_F(Assets, SynchronousLoadingTakesOneFrame) {
  SetSynchronousLoading(true);
  content.Write("a.sheet", "a");
  for (int i = 0; i < 20; ++i) {
    const AssetRequest<Sheet> request("a");
    EXPECT_FALSE(request.done());
    frame->Run(1 / 60.0);
    EXPECT_TRUE(request.succeeded());
    // Without this the next round could find the sheet already loaded, and its request would not
    // start out unfinished.
    InvalidateContent();
  }
}

TEST_F(Assets, FailWithTheReasonAndThrowNothing) {
  content.Write("bad.sheet", "bad");
  content.Write("sheets/good.sheet", "");
  // A name without a file fails at once, while "bad" has a file and fails only when that is read.
  AssetRequest<Sheet> bad("bad"), missing("good");
  EXPECT_TRUE(missing.done());
  EXPECT_EQ(missing.error(), "there is no Sheet \"good\"; the nearest is \"sheets/good\"");
  RunUntilDone(bad);
  EXPECT_FALSE(bad.succeeded());
  EXPECT_EQ(bad.error(), "bad.sheet: it isn't a sheet");
  EXPECT_FALSE(bad.result());
  EXPECT_FALSE(Load<Sheet>("bad"));
  EXPECT_NE(content.Errors().find("it isn't a sheet"), std::string::npos);
  content.Write("bad.sheet", "repaired");  // a failed asset is read again by the next Load
  EXPECT_TRUE(Load<Sheet>("bad"));
}

TEST_F(Assets, SeveralKeysLoadTheAssetsThatHaveAllOfThem) {
  for (const char* name : {"a", "b", "c"}) content.Write(std::string("m/") + name + ".sheet", name);
  content.Write("m/d.txt", "d");
  content.Write("keys.json",
                R"({"Charactergray": "m/b", "preview": ["m/c", "m/A", "m/d"], "fox": ["m/a", "m/d", "m/b", "m/c"]})");
  EXPECT_EQ(Load<Sheet>("Charactergray")->text, "b");
  // "preview" stands for c, a and d, "fox" for a, d, b and c. Both have a, c and d, but d is a
  // text and no Sheet, so c and a remain, in the order of the first key.
  AssetRequest<Sheet> both(std::vector<std::string>{"preview", "fox"});
  both.Wait();
  ASSERT_EQ(both.results().size(), 2u);
  EXPECT_EQ(both.results()[0]->text, "c");
  EXPECT_EQ(both.results()[1]->text, "a");
  // These two keys have no asset in common, so the request is done without a frame and counts as
  // failed.
  AssetRequest<Sheet> none(std::vector<std::string>{"preview", "Charactergray"});
  EXPECT_TRUE(none.done());
  EXPECT_FALSE(none.succeeded());
}

TEST_F(Assets, AreDroppedWhenNoRequestAndNoObjectHoldsThem) {
  content.Write("a.sheet", "a");
  content.Write("b.sheet", "b");
  content.Write("T.json", R"({"Holder": {"sheet": "a", "more": ["b"]}})");
  // The count is compared with its value at the start, so sheets left from elsewhere don't matter.
  const int before = Sheet::alive;
  AssetRequest<Template> request("T");
  RunUntilDone(request);
  ASSERT_TRUE(request.succeeded()) << request.error();
  Object& copy = Copy(*request.result()->root);
  EXPECT_EQ(copy.Get<Holder>()->more.at(0)->text, "b");
  request.Release();
  UnloadUnusedAssets();
  EXPECT_EQ(Sheet::alive, before + 2);  // the copy still uses both
  Destroy(&copy);
  // The destroyed copy goes away only when a frame runs; until then it would still hold both
  // sheets.
  frame->Run(1 / 60.0);
  UnloadUnusedAssets();
  EXPECT_EQ(Sheet::alive, before);
}

class Reader : public Component {
 public:
  COMPONENT(Reader)
  std::string read;
  Routine Read() {
    const AssetRequest<Sheet> request("a");
    co_await request;
    read = request.result()->text;
    // There is no scene of this name. Waiting for it must end all the same, and the routine goes
    // on with a failed request.
    const SceneRequest scene("none");
    co_await scene;
    read += scene.succeeded() ? " scene" : " nothing";
  }
};
DEFINE(Reader)

TEST_F(Assets, ARoutineWaitsForThem) {
  SetSynchronousLoading(true);
  content.Write("a.sheet", "a");
  Reader& reader = MakeObject("reader").Add<Reader>();
  const RoutineHandle reading = reader.Start(reader.Read());
  EXPECT_EQ(reader.read, "");
  for (int i = 0; i < 6 && reading.Running(); ++i) frame->Run(1 / 60.0);
  EXPECT_EQ(reader.read, "a nothing");
}

TEST_F(Assets, MayLoadOthersWhileTheyAreRead) {
  content.Write("a.sheet", "see b");
  content.Write("b.txt", "b");
  AssetRequest<Sheet> request("a");
  RunUntilDone(request);
  EXPECT_EQ(request.result()->other->text, "b");
  content.Write("c.sheet", "see d");
  // The sheet itself loads even though the text it names is missing; the error names the sheet
  // that asked for it.
  EXPECT_TRUE(Load<Sheet>("c"));
  EXPECT_NE(content.Errors().find("c.sheet: there is no text \"d\""), std::string::npos) << content.Errors();
}

class Opener : public Component {
 public:
  COMPONENT(Opener, next)
  Asset<Template> next;
};
DEFINE(Opener)

TEST_F(Assets, TemplatesThatNeedEachOtherAreAnErrorAndNoEndlessWait) {
  // A needs B and B needs A again. The bare "B" sets next, the first field of Opener. The request
  // for A still succeeds with B in place, and the loop is reported as an error.
  content.Write("A.json", R"({"Opener": "B"})");
  content.Write("B.json", R"({"Opener": "A"})");
  AssetRequest<Template> request("A");
  RunUntilDone(request);
  ASSERT_TRUE(request.succeeded());
  EXPECT_TRUE(request.result()->root->Get<Opener>()->next);
  EXPECT_NE(content.Errors().find("A.json needs itself"), std::string::npos) << content.Errors();
}

TEST(ContentFolder, FindsFilesThatDifferOnlyInCase) {
  TestContent content;
  content.Write("Prefabs/screens/A.json", "{}");
  content.Write("Prefabs/Screens/B.json", "{}");
  content.Write("x.txt", "");
  content.Write("X.txt", "");
  // One conflict is the folder written as screens and Screens, the other is x.txt against X.txt.
  EXPECT_EQ(FindCaseConflicts().size(), 2u);
}

}  // namespace
}  // namespace play
