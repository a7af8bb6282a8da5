#pragma once

namespace qs::crash {

// Begins to download the crash game's bundle if its tutorial is due.
class ICrashTutorialPreloadCommand {
 public:
  virtual ~ICrashTutorialPreloadCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::crash
