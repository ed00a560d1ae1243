#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace play {

/// A test fails on each error in the log that it has not asked for. This asks for all that contain the text, before or
/// after they are logged; the test also fails if there is none.
///   ExpectError("can't be read");
void ExpectError(std::string_view text);

/// For helpers that hand the log to the test, such as `Stage::Logged` and `Stage::Errors`: the errors so far that
/// contain the text count as asked for.
void AcceptErrors(std::string_view text = {});

/// What the test that has just ended did wrong in this respect, a sentence each. Begins anew for the next.
std::vector<std::string> TakeErrorFaults();

}  // namespace play
