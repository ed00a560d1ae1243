/*
 * Checks how templates written as JSON become trees of objects with components. A test writes its
 * files, loads a template and mostly works on a copy of its root, then compares fields, children
 * and reported errors. Lamp, Lantern, Board and the records around them offer the kinds of fields
 * that are treated differently: plain values, records, lists, polymorphic values, references and
 * actions. The tests go from single files to templates that build on others, to styles, and to a
 * format of their own that plugs into the same merging.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/content/check.h"
#include "engine/content/polymorphic.h"
#include "engine/content/records.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "tests/engine/content/test_content.h"

namespace play {
namespace {

// The base of two records. In a file, the member's name chooses between them, as in {"RunLength":
// {"target": 5}}.
struct Goal {
  virtual ~Goal() = default;
};
struct RunLength : Goal {
  int target = 0;
  RECORD(RunLength, target)
};
DEFINE_RECORD(RunLength, Goal)
struct CoinCount : Goal {
  int coins = 0;
  RECORD(CoinCount, coins)
};
DEFINE_RECORD(CoinCount, Goal)

struct Rim {
  int width = 1;
  glm::vec4 color{0};
  RECORD(Rim, width, color)
};

/// Has one field of each kind that templates treat differently.
class Lamp : public Component {
 public:
  COMPONENT(Lamp, text, size, rim, sizes, goal, color)
  ACTIONS(Lamp, Switch, Turn)
  std::string text = "code";
  int size = 1;
  Rim rim;
  std::vector<int> sizes;
  Polymorphic<Goal> goal;
  glm::vec4 color{1};
  // This and on aren't listed in COMPONENT, so in these tests only the actions Switch and Turn
  // change them, which shows that an action was called.
  int switched = 0;
  bool on = false;
  void Switch() { ++switched; }
  void Turn(bool to) { on = to; }
};
DEFINE(Lamp)

class Lantern : public Lamp {
 public:
  // Only the added field is listed; the fields of Lamp remain available to a Lantern.
  COMPONENT(Lantern, glass)
  int glass = 0;
};
DEFINE(Lantern)

struct Hook {
  OptionalRef<Lamp> lamp;
  int size = 0;
  RECORD(Hook, lamp, size)
};

class Board : public Component {
 public:
  COMPONENT(Board, pressed, lamp, spare, cells, rope, hooks)
  ActionList pressed;
  // A Ref that finds nothing is an error, while an OptionalRef may stay empty. Either looks for an
  // object with the field's name when the file gives none.
  Ref<Lamp> lamp;
  OptionalRef<Lamp> spare;
  std::vector<Ref<Lamp>> cells;
  OptionalRef<Object> rope;
  // Each hook has a reference beside a plain number, so a fault in one entry can be tested while
  // another is already bound.
  std::vector<Hook> hooks;
};
DEFINE(Board)

class Templates : public testing::Test {
 protected:
  Object& Make(const std::string& name) {
    const Asset<Template> loaded = Load<Template>(name);
    // Gives the reported errors as the reason when there is nothing to copy.
    if (!loaded) throw std::runtime_error(content.Errors());
    // The copy is what the tests change; the loaded template keeps its own values for the next
    // copy.
    return Copy(*loaded->root);
  }
  TestContent content;
};

TEST_F(Templates, SetOnlyWhatIsWritten) {
  // Two numbers leave z at 0, and a single scale counts for all three axes. "Lamp#2" adds a second
  // Lamp and "Top#2" a second child called Top. The bare "second" sets text, Lamp's first field.
  content.Write("yard/Post.json", R"({"tag": "post", "position": [1, 2], "rotation": [0, 90, 0], "scale": 2,
    "Lamp": {"size": 5, "enabled": false, "rim": {"width": 3}, "color": "FF000080"},
    "Lamp#2": "second",
    "children": {"Top": {"active": false}, "Top#2": {"Lantern": 4}}})");
  Object& post = Make("Yard/post");  // upper and lower case don't matter
  EXPECT_EQ(content.Errors(), "");
  EXPECT_EQ(post.name, "Post");
  EXPECT_EQ(post.tag, "post");
  EXPECT_EQ(post.localPosition(), glm::vec3(1, 2, 0));
  // A quarter turn about y takes the forward direction from z to x.
  EXPECT_NEAR(post.forward().x, 1, 1e-6);
  EXPECT_EQ(post.localScale(), glm::vec3(2));
  ASSERT_EQ(post.components().size(), 2u);
  const Lamp& lamp = *post.Get<Lamp>();
  EXPECT_FALSE(lamp.enabled());
  // The file doesn't mention text, so it keeps the value from the class.
  EXPECT_EQ(lamp.text, "code");
  EXPECT_EQ(lamp.size, 5);
  EXPECT_EQ(lamp.rim.width, 3);
  // The last two of the eight digits are alpha: 80 is 128 of 255.
  EXPECT_NEAR(lamp.color.a, 128 / 255.0, 1e-6);
  EXPECT_EQ(static_cast<Lamp*>(post.components()[1])->text, "second");
  ASSERT_EQ(post.children().size(), 2u);
  EXPECT_EQ(post.children()[1]->name, "Top");
  EXPECT_FALSE(post.children()[0]->active());
  EXPECT_EQ(post.GetBelow<Lantern>()->glass, 4);  // a bare value sets the first field that the class itself adds
}

TEST_F(Templates, MergeWithWhatTheyBuildOn) {
  content.Write(
      "kit/Base.json",
      R"({"Lamp": {"text": "base", "size": 2, "rim": {"width": 2, "color": "FFFFFF"}, "sizes": [1, 2, 3], "goal": {"RunLength": {"target": 5}}},
    "children": {"card": {"children": {"title": {"Lamp": "title"}, "close": {}}}, "shade": {}}})");
  content.Write("kit/Middle.json",
                R"({"template": "kit/Base", "Lamp": {"size": 3, "rim": {"width": 7}, "sizes": [9]}})");
  content.Write("kit/Other.json", R"({"Lamp": {"text": "other"}, "children": {"knob": {}}})");
  // Top builds on Middle, which builds on Base. Paths such as "card/title" reach into children
  // that come from Base, and null takes one away.
  content.Write("Top.json", R"({"template": "kit/Middle", "Lamp": {"text": "top", "goal": {"CoinCount": {"coins": 4}}},
    "children": {
      "card/close": null,
      "card/title": {"template": "kit/Other", "tag": "t"},
      "card/title/knob": {"tag": "k"},
      "card/under": {"behind": "title"},
      "last": {}}})");
  Object& top = Make("Top");
  EXPECT_EQ(content.Errors(), "");
  const Lamp& lamp = *top.Get<Lamp>();
  EXPECT_EQ(lamp.text, "top");
  // Base says 2 and Middle 3; the nearer template wins, and Top doesn't mention the size.
  EXPECT_EQ(lamp.size, 3);
  EXPECT_EQ(lamp.rim.width, 7);
  // Middle changes only the width of the rim, so the colour still comes from Base: records are
  // merged field by field.
  EXPECT_EQ(lamp.rim.color, glm::vec4(1));
  // Lists aren't merged: Middle's [9] replaces [1, 2, 3] as a whole.
  EXPECT_EQ(lamp.sizes, std::vector<int>{9});
  // Top names another kind of goal, so the RunLength from Base is replaced, not merged.
  ASSERT_TRUE(dynamic_cast<CoinCount*>(lamp.goal.get()));
  EXPECT_EQ(dynamic_cast<CoinCount*>(lamp.goal.get())->coins, 4);
  const Object& card = *top.Child("card");
  // Base gave the card title and close. Close is taken away, and under is put in front of title by
  // "behind", which leaves two.
  ASSERT_EQ(card.children().size(), 2u);
  EXPECT_EQ(card.children()[0]->name, "under");
  const Object& title = *card.children()[1];
  EXPECT_EQ(title.tag, "t");
  EXPECT_EQ(title.Get<Lamp>()->text, "title");  // written on the object itself, so the template doesn't replace it
  EXPECT_EQ(title.Child("knob")->tag, "k");
  // A new child without "behind" comes after those of the template, here after shade.
  EXPECT_EQ(top.children().back()->name, "last");
}

TEST_F(Templates, RepeatAChildAndFindItByTheFieldsName) {
  // "times" makes cells, cells1 and cells2. The entry "cells1" then changes the second one alone,
  // while "cells/knob" reaches the knob in the third as well.
  content.Write("Row.json", R"({"Board": {"lamp": "cells1"}, "children": {
    "cells": {"times": 3, "Lamp": "each", "children": {"knob": {}}}, "cells1": {"Lamp": {"size": 8}}, "cells/knob": {"tag": "all"}, "rope": {}}})");
  Object& row = Make("Row");
  EXPECT_EQ(content.Errors(), "");
  Board& board = *row.Get<Board>();
  // The file doesn't set cells on the Board; the list is filled with the repeated children because
  // they bear the field's name.
  ASSERT_EQ(board.cells.size(), 3u);
  EXPECT_EQ(board.cells[1]->size, 8);
  EXPECT_EQ(board.cells[1]->text, "each");
  EXPECT_EQ(board.cells[2]->object().Child("knob")->tag, "all");
  // "lamp" names cells1, so it must be the very Lamp that is second in the list.
  EXPECT_EQ(board.lamp.get(), board.cells[1].get());
  EXPECT_EQ(board.rope.get(), row.Child("rope"));
  EXPECT_EQ(board.rope->scene(), &Scene::Persistent());  // the rope of the copy, not of the template
  EXPECT_FALSE(board.spare);
}

TEST_F(Templates, FindReferencesByNameThenOnTheObjectItself) {
  // The object called lamp has no Lamp itself, but the one on its child glass is found, and it
  // goes before the Lamp beside the Board. The null keeps spare empty without a search.
  content.Write(
      "A.json",
      R"({"Board": {"spare": null}, "Lamp": {}, "children": {"deep": {"children": {"lamp": {"children": {"glass": {"Lamp": "found"}}}}}}})");
  EXPECT_EQ(Make("A").Get<Board>()->lamp->text, "found");
  EXPECT_FALSE(Make("A").Get<Board>()->spare);
  // Here no object is called lamp, so the Lamp on the Board's own object is taken.
  content.Write("B.json", R"({"Board": {}, "Lamp": "own"})");
  EXPECT_EQ(Make("B").Get<Board>()->lamp->text, "own");
  EXPECT_EQ(content.Errors(), "");
  // Two objects called lamp fit equally well. The reference stays empty and the error names both,
  // as choosing one would hide the mistake.
  content.Write(
      "C.json",
      R"({"Board": {}, "children": {"a": {"children": {"lamp": {"Lamp": {}}}}, "b": {"children": {"lamp": {"Lamp": {}}}}}})");
  EXPECT_FALSE(Make("C").Get<Board>()->lamp);
  EXPECT_NE(content.Errors().find("both /C/a/lamp and /C/b/lamp"), std::string::npos) << content.Errors();
}

TEST_F(Templates, BindActionsInTheFinishedTree) {
  // The button is a template of its own and has neither a Lamp nor a rope. Its actions find their
  // targets only once it hangs below Popup, so they must be bound after the whole tree is put
  // together.
  content.Write(
      "Popup.json",
      R"({"Lantern": {}, "children": {"rope": {}, "ok": {"template": "kit/Button", "Board": {"lamp": ".."}}}})");
  content.Write("kit/Button.json",
                R"json({"Board": {"pressed": ["Switch", "Lamp.Turn(true)", "../rope Object.Hide"]}})json");
  Object& popup = Make("Popup");
  EXPECT_EQ(content.Errors(), "");
  // One call runs the three actions in the list. "Switch" and "Lamp.Turn(true)" find the component
  // on the parent, and "../rope" starts from the button's object.
  popup.Child("ok")->Get<Board>()->pressed();
  const Lantern& lantern = *popup.Get<Lantern>();  // the name of its base class finds it, too
  EXPECT_EQ(lantern.switched, 1);
  EXPECT_TRUE(lantern.on);
  EXPECT_FALSE(popup.Child("rope")->active());
}

TEST_F(Templates, StylesGiveWhatIsNotWritten) {
  // "big" builds on "plain": it takes the colour from there and replaces the size 4 by 40. A
  // colour may be given by its name from "colors".
  content.Write(
      "kit/styles.json",
      R"({"colors": {"ink": "0000FF"}, "Lamp": {"plain": {"size": 4, "color": "ink"}, "big": {"style": "plain", "size": 40, "text": "style"}}})");
  content.Write("Base.json", R"({"Lamp": {"style": "plain", "text": "written"}})");
  content.Write(
      "Top.json",
      R"({"template": "Base", "Lamp": {"style": "big"}, "children": {"derived": {"Lantern": {"style": "plain"}}}})");
  Object& top = Make("Top");
  EXPECT_EQ(content.Errors(), "");
  // The style's text gives way to a written one, even though that is written in Base and the style
  // is chosen in Top.
  EXPECT_EQ(top.Get<Lamp>()->text, "written");
  // Top's choice of "big" replaces the "plain" chosen in Base.
  EXPECT_EQ(top.Get<Lamp>()->size, 40);
  EXPECT_EQ(top.Get<Lamp>()->color, glm::vec4(0, 0, 1, 1));
  // Lantern has no styles of its own here and uses those of its base class Lamp.
  EXPECT_EQ(top.GetBelow<Lantern>()->size, 4);
}

TEST_F(Templates, StylesAreCheckedOnTheirOwn) {
  // One file with five different faults: a colour that isn't one, a wrong value, a style that
  // builds on itself, an unknown field and an unknown component. Each must be reported with its
  // path, and none may stop the check of the rest.
  content.Write(
      "kit/styles.json",
      R"({"colors": {"ink": "0000FF", "mud": "brown"}, "Lamp": {"good": {"size": 4, "color": "ink"}, "bad": {"style": "good", "size": "x"},
    "round": {"style": "round"}, "odd": {"sise": 1}}, "Lmap": {}})");
  EXPECT_EQ(Join(CheckFile("kit/styles.json"), "\n"),
            "kit/styles.json: colors.mud: six or eight hexadecimal digits are needed, not \"brown\"\n"
            "kit/styles.json: Lamp.bad.size: a whole number is needed, not \"x\"\n"
            "kit/styles.json: Lamp.round: a style builds on itself: round > round\n"
            "kit/styles.json: Lamp.odd.sise: there is no such field\n"
            "kit/styles.json: there is no component Lmap");
}

TEST_F(Templates, CountAPositionFromASide) {
  // The type is looked up by name because the widgets may be left out of a build; then the test is
  // skipped.
  const ComponentType* anchor = ComponentType::Find("Anchor");
  if (!anchor) GTEST_SKIP() << "the widgets aren't in this build";
  // A position that begins with a side becomes an Anchor component, which holds the remaining
  // numbers as its offset.
  content.Write(
      "Base.json",
      R"({"children": {"ok": {"position": ["bottom", 140, 74]}, "no": {"position": ["topRight", -1, 2, 3]}}})");
  // The plain position replaces the one counted from a side in Base, so no Anchor may be left on
  // "no" and its position is set directly.
  content.Write("T.json", R"({"template": "Base", "children": {"no": {"position": [5, 6]}}})");
  const Asset<Template> made = Load<Template>("T");
  EXPECT_EQ(content.Errors(), "");
  const Object& ok = *made->root->Child("ok");
  ASSERT_EQ(ok.components().size(), 1u);
  ASSERT_EQ(&ok.components()[0]->GetComponentType(), anchor);
  const Field& offset = *anchor->FindField("offset");
  // Reads the offset through the field's description, which needs no knowledge of the component's
  // C++ type.
  EXPECT_EQ(
      WriteJsonText(*offset.kind, offset.AddressIn(static_cast<const void*>(ok.components()[0])), EnumFormat::AsNames),
      "[140.0,74.0]");
  EXPECT_TRUE(made->root->Child("no")->components().empty());
  EXPECT_EQ(made->root->Child("no")->localPosition(), glm::vec3(5, 6, 0));
}

TEST_F(Templates, NameEachFaultAndLoadTheRest) {
  struct Case {
    const char* text;
    const char* fault;
  };
  // Each case is a file with a single mistake and a piece of the message it must cause. The cases
  // cover names, values, the structure of the children, templates that are missing or build on
  // themselves, references, actions and styles.
  for (const Case& each : std::initializer_list<Case>{
           {R"({"Lammp": {}})", "T.json: there is no component Lammp; the nearest is \"Lamp\""},
           {R"({"Lamp": {"sise": 2}})", "T.json: Lamp: it has no field \"sise\"; the nearest is \"size\""},
           {R"({"Lamp": {"size": 2.5}})", "T.json: Lamp.size: a whole number is needed, not 2.5"},
           {R"({"Lamp": {"rim": {"widht": 2}}})", "Lamp.rim: there is no field \"widht\"; the nearest is \"width\""},
           {R"({"Lamp": {"rim": {"width": "a", "color": "FFFFFF"}}})",
            "Lamp.rim.width: a whole number is needed, not \"a\""},
           {R"({"Lamp": {"sizes": [1, "a"]}})", "Lamp.sizes"},
           {R"({"Lamp": {"color": "FF"}})", "Lamp.color: \"FF\" isn't a colour"},
           {R"({"Lamp": {"goal": {"RunLenght": {}}}})", "the nearest is \"RunLength\""},
           {R"({"children": {"a": {"positon": [0, 0]}}})",
            "T.json: a: an object has no \"positon\"; the nearest is \"position\""},
           {R"({"children": {"lamp": {}, "lmap/x": {}}})",
            "T.json: lmap/x: there is no \"lmap\" to put it into; the nearest is \"lamp\""},
           {R"({"children": {"lamp": null}})", "T.json: lamp: there is no such object to take away"},
           {R"({"children": {"a": {"behind": "b"}}})", "\"behind\" has to name a sibling"},
           {R"({"children": {"a": {"times": "b"}}})", "\"times\" takes a whole number"},
           {R"({"template": "Tt"})", "T.json: there is no template \"Tt\""},
           {R"({"template": "T"})", "T.json: a template builds on itself: T.json > T.json"},
           {R"({"children": {"a": {"template": "T"}}})", "T.json: a: a template builds on itself"},
           {R"({"layer": "Wrold"})", "layer: there is no layer \"Wrold\""},
           {R"({"Board": {"lamp": "a/b"}, "children": {"a": {}}})", "Board.lamp: there is no \"b\" in \"a\""},
           {R"({"Board": {}})", "Board.lamp: it needs a Lamp"},
           {R"({"Lamp": {}, "Board": {"hooks": [{"lamp": "."}, {"size": "a"}]}})",  // no reference stays bound
            "Board.hooks[1].size: a whole number is needed, not \"a\""},
           {R"({"Lamp": {}, "Board": {"pressed": "Swich"}})",
            "Board.pressed: nothing on the object or above offers \"Swich\"; the nearest is \"Switch\""},
           {R"json({"Lamp": {}, "Board": {"pressed": "Switch(2)"}})json", "\"Switch\" takes no argument"},
           {R"({"Lamp": {"style": "huge"}})", "there is no style \"huge\" for a Lamp"}}) {
    // Fresh content for each case keeps the errors of one from satisfying the next.
    TestContent fresh;
    std::string text = each.text;
    // Puts the tag right behind the opening brace. Finding it on the loaded root shows that the
    // rest of the file was used in spite of the mistake.
    if (text.find("\"tag\"") == std::string::npos) text.insert(1, R"("tag": "rest", )");
    fresh.Write("T.json", text);
    const Asset<Template> loaded = Load<Template>("T");
    ASSERT_TRUE(loaded) << fresh.Errors();
    EXPECT_EQ(loaded->root->tag, "rest");
    EXPECT_NE(fresh.Errors().find(each.fault), std::string::npos) << each.text << "\n" << fresh.Errors();
  }
}

TEST_F(Templates, ACopyOfARecordIsItsOwn) {
  content.Write("goal.json", R"({"RunLength": {"target": 12}})");
  // The bare text "goal" names the file goal.json, from which the record is read.
  content.Write("T.json", R"({"Lamp": {"goal": "goal"}})");
  Lamp& first = *Make("T").Get<Lamp>();
  auto* goal = dynamic_cast<RunLength*>(first.goal.get());
  ASSERT_TRUE(goal) << content.Errors();
  // Changes the goal of one copy. A new copy of the template must still have 12, while a copy of
  // the changed Lamp must take over 13, so the record is duplicated and not shared.
  goal->target = 13;
  EXPECT_EQ(dynamic_cast<RunLength*>(Make("T").Get<Lamp>()->goal.get())->target, 12);
  EXPECT_EQ(dynamic_cast<RunLength*>(Copy(first).goal.get())->target, 13);
}

/// A template in a format of its own: each line is the name of a child object.
struct Outline {
  std::vector<std::string> lines;
};
// Files with this ending take part as templates through two steps: the first turns the bytes into
// an Outline, the second builds a tree of objects from it. The void pointer between them is known
// to both as an Outline.
const TemplateLoader outlineLoader(
    {".outline"},
    [](const AssetSource& source) -> std::shared_ptr<void> {
      auto outline = std::make_shared<Outline>();
      std::string line;
      for (const std::byte letter : source.bytes) {
        if (static_cast<char>(letter) != '\n') line += static_cast<char>(letter);
        else outline->lines.push_back(std::exchange(line, {}));
      }
      return outline;
    },
    [](const std::shared_ptr<void>& read, const AssetSource&) {
      // The tree is built outside any scene and handed over as a whole. The name "model" doesn't
      // last: the test below finds its root named after the file Train.
      std::unique_ptr<Object> root = Object::MakeDetached("model");
      for (const std::string& line : static_cast<Outline*>(read.get())->lines) {
        std::unique_ptr<Object> child = Object::MakeDetached(line);
        child->Adopt(new Lamp());
        root->AdoptChild(std::move(child));
      }
      return root;
    });

TEST_F(Templates, ChangeTheModelThatTheyBuildOn) {
  content.Write("models/train.outline", "wheel\nwheel\nbell\ndoor\n");
  // The model gives two wheels, a bell and a door. The file changes the second wheel, takes the
  // Lamp from the bell and gives it a Board, puts a handle into the door and adds a whistle as the
  // fifth child.
  content.Write("Train.json", R"({"template": "models/train", "tag": "train", "children": {
    "wheel#2": {"Lamp": {"size": 9}}, "bell": {"Lamp": null, "Board": {"lamp": "../door"}}, "door/handle": {}, "whistle": {"tag": "new"}}})");
  Object& train = Make("Train");
  EXPECT_EQ(content.Errors(), "");
  EXPECT_EQ(train.name, "Train");
  ASSERT_EQ(train.children().size(), 5u);
  // The first wheel keeps the size from the class, as "wheel#2" means only the second.
  EXPECT_EQ(train.children()[0]->Get<Lamp>()->size, 1);
  EXPECT_EQ(train.children()[1]->Get<Lamp>()->size, 9);
  EXPECT_FALSE(train.Child("bell")->Get<Lamp>());
  // The path "../door" leads from the bell to a sibling that exists only in the model.
  EXPECT_EQ(train.Child("bell")->Get<Board>()->lamp.get(), train.Child("door")->Get<Lamp>());
  EXPECT_TRUE(train.Child("door/handle"));
  EXPECT_EQ(train.children()[4]->tag, "new");
  // Misspelled names must be reported for children from a model just as for those from a JSON
  // template, whether they are to be extended or taken away.
  content.Write("Bad.json", R"({"template": "models/train", "children": {"dor/handle": {}, "bel": null}})");
  Make("Bad");
  EXPECT_NE(content.Errors().find("there is no \"dor\" to put it into; the nearest is \"door\""), std::string::npos)
      << content.Errors();
  EXPECT_NE(content.Errors().find("Bad.json: bel: there is no such object to take away"), std::string::npos)
      << content.Errors();
}

}  // namespace
}  // namespace play
