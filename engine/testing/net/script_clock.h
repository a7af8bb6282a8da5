#pragma once

namespace qs {

// The game time that scripts follow. Where no engine runs, each poll counts as a sixtieth of a second.
class ScriptClock {
 public:
  void Tick() { ++_polls; }
  double Seconds() const;

 private:
  long _polls = 0;
};

}  // namespace qs
