/*
 * Checks reading and writing of JSON at two levels: Json values with their conversions, and
 * records, whose fields are read and written by name. Award and Calendar serve as nested records
 * with an enumeration, a list and a map. Errors must say where they arose, by line for a broken
 * text and by path for a wrong value.
 */
#include "engine/content/json.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/content/records.h"

namespace play {

// The jump to 3 makes a value's number differ from its place in the list.
ENUMERATION(Prize, None, Coins = 3, Key)

namespace {

TEST(Json, KeepsTheOrderAndTheLastOfSeveralMembersAtTheFirstPlace) {
  // The second "b" gives its value, 2.5, to the place of the first. The comment after the object
  // is accepted.
  EXPECT_EQ(ToJsonText(ParseJson(R"({"b": 1, "a": [true, null, "ä\n"], "b": 2.50}  // comment)")),
            R"({"b":2.5,"a":[true,null,"ä\n"]})");
  // In an object with many members, repeated names are found in another way.
  std::string text = "{", expected = "{";
  // Writes m0 to m39 with 0 and then m5 again with 7, so the 7 is expected at the sixth place.
  for (int i = 0; i < 40; ++i) {
    text += "\"m" + std::to_string(i) + "\":0,";
    expected += "\"m" + std::to_string(i) + "\":" + (i == 5 ? "7" : "0") + (i < 39 ? "," : "}");
  }
  EXPECT_EQ(ToJsonText(ParseJson(text + "\"m5\":7}")), expected);
}

TEST(Json, SaysWhereATextIsBroken) {
  for (const auto& [text, reason] :
       std::vector<std::pair<std::string, std::string>>{{"{\"a\": 1,\n\"b\" 2}", "line 2"},
                                                        {"", "line 1"},
                                                        {"{\"a\": 1} x", "line 1"},
                                                        {std::string(100000, '['), "deeply"}}) {
    try {
      ParseJson(text);
      ADD_FAILURE() << text.substr(0, 20);
    } catch (const JsonError& error) {
      EXPECT_NE(std::string(error.what()).find(reason), std::string::npos) << error.what();
    }
  }
}

TEST(Json, TellsWholeNumbersFractionsAndTextsApart) {
  const Json json =
      ParseJson(R"({"whole": 4294967297, "fraction": 1.0, "text": "5", "long": 12345678901234567, "small": 0.00001})");
  EXPECT_EQ(Int(json["whole"]), 1);  // its low 32 bits
  // The decimal point alone makes 1.0 a fraction, although its value is whole.
  EXPECT_THROW(Int(json["fraction"]), JsonError);
  EXPECT_THROW(Int(json["text"]), JsonError);
  EXPECT_EQ(Number(json["whole"]), 4294967297.0);
  // This number is odd and above 2^53, so passing it through a double would change its last digit.
  EXPECT_EQ(TextOf(json["long"]), "12345678901234567");
  EXPECT_EQ(TextOf(json["small"]), "0.00001");
  EXPECT_EQ(TextOf(json["text"]), "5");
  EXPECT_THROW(RequiredMember(json, "other"), JsonError);
}

struct Award {
  Prize type = Prize::None;
  int amount = 1;
  float share = 0.1f;
  std::vector<std::string> names;
  RECORD(Award, type, amount, share, names)
};
struct Calendar {
  std::string title = "none";
  std::vector<Award> days;
  // The keys are written as names, so Prize::Key becomes the member "Key".
  OrderedMap<Prize, int> counts;
  RECORD(Calendar, title, days, counts)
};

TEST(Records, AreWrittenInOrderAndReadBack) {
  Calendar calendar;
  calendar.days = {{Prize::Coins, 5, 0.1f, {"a"}}, {}};
  calendar.counts[Prize::Key] = 2;
  const std::string text = ToJson(calendar);
  EXPECT_EQ(
      text,
      R"({"title":"none","days":[{"type":"Coins","amount":5,"share":0.1,"names":["a"]},{"type":"None","amount":1,"share":0.1,"names":[]}],"counts":{"Key":2}})");
  // Writing what was read must give the same text, which covers all the fields without comparing
  // them one by one.
  EXPECT_EQ(ToJson(FromJson<Calendar>(text)), text);
  EXPECT_EQ(ToJson(Award{}, EnumFormat::AsNumbers), R"({"type":0,"amount":1,"share":0.1,"names":[]})");
}

TEST(Records, ReadingChangesOnlyWhatIsThere) {
  Award award{Prize::Key, 7, 0.5f, {"x"}};
  // The 3 is accepted in place of the name Coins, the unknown member is skipped, and share and
  // names keep the values they had.
  ReadJsonText(R"({"amount": 8, "type": 3, "of another version": []})", award);
  EXPECT_EQ(award.type, Prize::Coins);
  EXPECT_EQ(award.amount, 8);
  EXPECT_EQ(award.share, 0.5f);
  EXPECT_EQ(award.names.size(), 1u);
}

TEST(Records, SayWhereAWrongValueIs) {
  // The index in the path counts from 0: days[1] is the second day, as the empty first one is
  // fine.
  for (const auto& [text, message] : std::vector<std::pair<std::string, std::string>>{
           {R"({"days": [{}, {"amount": 1.5}]})", "days[1].amount: a whole number is needed, not 1.5"},
           {R"({"days": [{"type": "Coinz"}]})", "days[0].type: \"Coinz\" is no Prize; the nearest is \"Coins\""}}) {
    try {
      FromJson<Calendar>(text);
      ADD_FAILURE();
    } catch (const FieldError& error) {
      EXPECT_EQ(std::string(error.what()), message);
    }
  }
}

}  // namespace
}  // namespace play
