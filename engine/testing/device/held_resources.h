#pragma once

#include <set>
#include <string>
#include <vector>

namespace qs {

// The threads and open files of this process at one moment. They are known by name, not counted: the sanitizers open
// and close pipes of their own on any thread, so two counts differ by chance.
class HeldResources {
 public:
  HeldResources();

  // What has come since.
  std::vector<std::string> Added() const;
  // What has come since and stays. A peer closes its end of a socket a moment after us, and the system still lists a
  // thread for a moment after it was joined.
  std::vector<std::string> LeftBehind() const;

 private:
  std::set<std::string> _names;
};

}  // namespace qs
