#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// The languages of the game. The description of each one is the name of its text file.
ENUMERATION(languageInit,
  English = 0 DESCRIBED("English"),
  Chinese DESCRIBED("Chinese"),
  Chinese_Traditional DESCRIBED("chinese_traditional"),
  Japanese DESCRIBED("Japanese"),
  Portuguese DESCRIBED("Portuguese"),
  Spanish DESCRIBED("Spanish"),
  Turkish DESCRIBED("Turkish"),
  Russian DESCRIBED("Russian"),
  Indonesian DESCRIBED("Indonesian"),
  French DESCRIBED("French"),
  German DESCRIBED("German"),
  Portuguese_Brasil DESCRIBED("Portuguese_Brasil"))

}  // namespace play
