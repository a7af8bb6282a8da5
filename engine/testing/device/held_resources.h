#pragma once

#include <set>
#include <string>
#include <vector>

namespace qs {

// A snapshot of this process's threads and open files. They are compared by name, not counted: the sanitizers open and
// close their own pipes on any thread, so counts vary at random.
class HeldResources {
 public:
  HeldResources();

  // The resources added since the snapshot.
  std::vector<std::string> Added() const;
  // Like Added, but waits for them to disappear first: a peer closes its end of a socket a moment after us, and the
  // system still lists a thread for a moment after it was joined.
  std::vector<std::string> LeftBehind() const;

 private:
  std::set<std::string> _names;
};

}  // namespace qs
