#include "standins/server/local_server.h"

#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/enumeration.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/files.h"
#include "engine/device/http.h"
#include "engine/device/options.h"
#include "engine/device/system_info.h"
#include "engine/stories/story_player.h"
#include "standins/server/game_server.h"

namespace play::standin {

/// What a story can do to a request: delay the reply, repeat the last one, refuse the request, reply with garbage,
/// never reply, or lose the reply. The server carries out the request only with `late` and `lost`.
ENUMERATION(Mishap, late, old, refused, garbled, silent, lost)

namespace {

/// Connects the game with the server's stand-in, and applies what stories do to the connection. Runs on the main
/// thread.
class LocalServer {
 public:
  LocalServer() : server_({files->Resolve("server.db"), Setting("tokenWord"), std::string(localServerOrigin)}) {}

  Http::Route RouteOf(const HttpCall& call);

  // Set by stories
  struct PlannedMishap {
    // The end of a path, matched with `PathEndsWith`, so one entry can fit several full paths.
    std::string path;
    Mishap mishap;
    double seconds;  // for `late`
  };
  struct Answer {
    std::string path, text;
  };
  bool absent = false;
  bool hasCampaigns = false;  // off, since campaigns would disturb every story that moves the clock
  std::vector<PlannedMishap> plannedMishaps;
  std::vector<Answer> answers;  // the latest first
  double stallsUntil = 0;       // the real time until which all replies are held back
  Duration clockAhead;

  // For the conditions of stories
  struct Received {
    std::string path;
    Form form;
  };
  const std::vector<Received>& received() const { return received_; }

 private:
  void Record(const std::string& path, const FormFields& fields);

  GameServer server_;
  std::vector<Received> received_;
};

Global<std::optional<LocalServer>> localServer;

// Turns a route into one with the mishap. A route without a URL never reaches the server, so
// `refused`, `garbled` and `silent` drop it, while `lost` keeps it: the request is carried out and
// only its reply is replaced. If a canned answer had already emptied the URL, `lost` doesn't bring
// it back.
Http::Route WithMishap(Http::Route route, Mishap mishap, double seconds) {
  switch (mishap) {
    case Mishap::late: (route.answer ? route.answer->seconds : route.delay) = seconds; return route;
    // `RouteOf` has already put the replay prefix into the URL.
    case Mishap::old: return route;
    case Mishap::refused: return {{}, Http::Answer{200, R"({"status":0,"msg":"refused"})"}};
    case Mishap::garbled: return {{}, Http::Answer{200, R"({"status":1,"data":{"<html>)"}};
    case Mishap::silent: return {{}, Http::Answer{.text = {}, .neverArrives = true}};
    case Mishap::lost: return {route.url, Http::Answer{0, {}}};
  }
  return route;
}

// The order of the steps decides what wins: a story's answer replaces the empty campaign list, and
// a mishap acts on whichever route was chosen before it. While the server is absent, a call is
// neither recorded nor does it use up a planned mishap.
Http::Route LocalServer::RouteOf(const HttpCall& call) {
  if (absent) return {{}, Http::Answer{0, {}}};
  // The path loses its query for matching and recording, but `target` keeps it for the server.
  const std::string target = call.url.substr(localServerOrigin.size()), path = target.substr(0, target.find('?'));
  const auto isFor = [&](const auto& each) { return GameServer::PathEndsWith(path, each.path); };
  if (http->synchronous) Record(path, call.fields);  // only in stories and tests, or the list would grow forever
  server_.SetTime((clock.utc() + clockAhead).unixSeconds());

  Http::Route route{server_.address() + target, {}};
  if (http->synchronous && !hasCampaigns && GameServer::PathEndsWith(path, "getCampaignInfo"))
    route = {{}, Http::Answer{200, R"({"status":1,"data":[]})"}};
  if (const auto answer = std::ranges::find_if(answers, isFor); answer != answers.end())
    route = {{}, Http::Answer{200, answer->text}};
  // One mishap is used up per request, in the order planned. After two `next` commands for the
  // same path, the first request gets the first mishap and the second request the other.
  if (const auto found = std::ranges::find_if(plannedMishaps, isFor); found != plannedMishaps.end()) {
    // A canned answer has no earlier reply on the server to repeat, so it stays as it is.
    if (found->mishap == Mishap::old && !route.answer)
      route.url = server_.address() + GameServer::replayPrefix + target;
    route = WithMishap(route, found->mishap, found->seconds);
    plannedMishaps.erase(found);
  }
  // A stall and a delay overlap instead of adding up. With `stallsUntil` at 100 and the real time
  // at 97, a reply delayed by 1 second waits 3, and one delayed by 5 still waits 5. Once the stall
  // is over, the difference is negative and changes nothing.
  double& delay = route.answer ? route.answer->seconds : route.delay;
  delay = std::max(delay, stallsUntil - clock.realTime);
  return route;
}

/// Records the fields inside "ciphertext", too.
void LocalServer::Record(const std::string& path, const FormFields& fields) {
  Form::Fields all = fields;
  try {
    const Form decoded = Form(fields).Decode();
    // The decoded fields go before the sent ones. If decoding throws, this line isn't reached and
    // the sent fields are recorded alone.
    all.insert(all.begin(), decoded.fields().begin(), decoded.fields().end());
  } catch (const Refusal&) {  // there is no "ciphertext" that can be decoded
  }
  received_.push_back({path, Form(all)});
}

// ---- for stories

LocalServer& RunningServer() {
  if (!*localServer) throw StoryError("the server's stand-in isn't running");
  return **localServer;
}

// Checks the path while the command is read, so a misspelt one fails there instead of waiting for
// a request that can't come.
std::string ReadPath(Words& words) {
  const std::string path = words.Text("the end of a path");
  if (!GameServer::HasPathEndingWith(path)) throw StoryError(Format("no path of the server ends with \"{0}\"", path));
  return path;
}

StoryCommand::Effect LastingEffect(std::function<void()> act) {
  return {.step = StoryCommand::Once(std::move(act)), .early = true, .lasting = true};
}

// Words are taken here, and the returned steps act later. They therefore capture values, never
// `words`.
StoryCommand::Effect ReadServerCommand(Words& words) {
  if (words.Take("absent")) return LastingEffect([] { RunningServer().absent = true; });
  if (words.Take("campaigns")) return LastingEffect([] { RunningServer().hasCampaigns = true; });
  if (words.Take("back"))
    return LastingEffect([] {
      // Ends `absent` and `answer` only. Campaigns, the clock's lead, a stall and planned mishaps
      // remain.
      RunningServer().absent = false;
      RunningServer().answers.clear();
    });
  if (words.Take("answer")) {
    const std::string path = ReadPath(words);
    if (!words.Take("=")) throw StoryError("= and the answer are missing");
    const LocalServer::Answer answer{path, words.Text("the answer")};
    // `RouteOf` takes the first match, so putting the new answer in front lets it override an
    // older one for the same path.
    return LastingEffect([answer] { RunningServer().answers.insert(RunningServer().answers.begin(), answer); });
  }
  if (words.Take("stalls")) {
    const double seconds = words.Number("a number of seconds");
    // The stall is counted from the moment the step runs, not from when the command was read.
    return {.step = StoryCommand::Once([seconds] { RunningServer().stallsUntil = clock.realTime + seconds; }),
            .early = true};
  }
  if (words.Take("clock")) {
    const std::optional<Duration> duration = ParseDuration(words.Text("a time to add"));
    if (!duration) throw StoryError("a time to add is written +90s, +5m, +26h or +2d");
    // Repeated commands add up: +5m and then +2d put the server two days and five minutes ahead of
    // the game.
    return LastingEffect([duration] { RunningServer().clockAhead = RunningServer().clockAhead + *duration; });
  }
  if (words.Take("next")) {
    const std::string path = ReadPath(words);
    const std::string all = Join(EnumValues<Mishap>(), ", ");
    const std::string name = words.Text("one of " + all);
    const std::optional<Mishap> mishap = FromName<Mishap>(name);
    if (!mishap) throw StoryError(Format("\"{0}\" isn't one of {1}", name, all));
    const LocalServer::PlannedMishap planned{path, *mishap,
                                             mishap == Mishap::late ? words.Number("a number of seconds") : 0};
    return {.step = StoryCommand::Once([planned] { RunningServer().plannedMishaps.push_back(planned); }),
            .early = true};
  }
  throw StoryError("absent, back, campaigns, stalls, next, answer or clock is missing");
}
const StoryCommand serverCommand("server", ReadServerCommand);

/// Reads the rest of the line: fields that are written FIELD=VALUE or FIELD="a value with spaces".
Form::Fields ReadFields(Words& words) {
  Form::Fields fields;
  while (!words.empty()) {
    const std::string word = words.Text("");
    const std::size_t sign = word.find('=');
    if (sign == word.npos) throw StoryError(Format("\"{0}\" is not written FIELD=VALUE", word));
    // A quoted value arrives as a text of its own after `FIELD=`. The name ends at the first "=",
    // so `a=b=c` gives the field `a` the value `b=c`.
    const bool valueFollows = word.ends_with('=') && words.NextIsQuoted();
    fields.emplace_back(word.substr(0, sign), word.substr(sign + 1) + (valueFollows ? words.Text("") : ""));
  }
  return fields;
}

/// Says how the form differs from the expected fields. Empty if it has them all.
std::string Difference(const Form& form, const Form::Fields& expected) {
  // Stops at the first difference. Fields that the form has beyond the expected ones don't matter,
  // and with none expected, any form fits.
  for (const auto& [name, pattern] : expected) {
    const std::string* value = form.Find(name);
    if (!value) return Format("the last one had no {0}", name);
    if (!FitsPattern(*value, pattern)) return Format("the last one had {0}=\"{1}\"", name, *value);
  }
  return {};
}

// One fitting request is enough, however early it came. Otherwise `instead` describes the latest
// request to the path, because each one overwrites it; the texts of `Difference` rely on that.
const StoryCondition serverCondition("server", [](Words& words) -> StoryCondition::Check {
  if (!words.Take("got")) throw StoryError("got is missing");
  const std::string path = ReadPath(words);
  return [path, expected = ReadFields(words)]() -> StoryCondition::Finding {
    std::string instead = "no such request came";
    for (const LocalServer::Received& request : RunningServer().received()) {
      if (!GameServer::PathEndsWith(request.path, path)) continue;
      instead = Difference(request.form, expected);
      if (instead.empty()) return {true, {}};
    }
    return {false, instead};
  };
});

}  // namespace
}  // namespace play::standin

namespace play {

void StartLocalServer() {
  try {
    standin::localServer->emplace();
  } catch (const std::exception& error) {
    // Returning here leaves requests without a redirect and the network flag untouched, and
    // `LocalServerRuns` stays false.
    LogError(std::string("The game continues without the server's stand-in: ") + error.what());
    return;
  }
  http->Redirect(std::string(localServerOrigin),
                 [](const HttpCall& call) { return standin::RunningServer().RouteOf(call); });
  systemInfo->network = true;
}

bool LocalServerRuns() { return standin::localServer->has_value(); }

}  // namespace play
