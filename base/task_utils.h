#pragma once

#include <functional>
#include <vector>

#include "base/task.h"

namespace qs {

class TaskUtils {
 public:
  // Lets the task run on its own. Its failure reaches UnobservedTaskFailures on the main thread, unless its type is one
  // of these or a base of one:
  //   TaskUtils::ForgetAndIgnoreExceptions<CharmsDisabledException>(Preload());
  template <class... ExceptionsToIgnore>
  static void ForgetAndIgnoreExceptions(Task<> task) {
    std::vector<TypeKey> ignored;
    const auto add = [&](const std::vector<TypeKey>& types) {
      ignored.insert(ignored.end(), types.begin(), types.end());
    };
    (add(ExceptionsToIgnore::AllTypes()), ...);
    Spawn(Forget(std::move(task), std::move(ignored)));
  }

  // Returns true if an unobserved task failure was reported while the action ran.
  static bool RunAndCheckForUnobservedTaskException(const std::function<void()>& action);

 private:
  static Task<> Forget(Task<> task, std::vector<TypeKey> ignored);
};

}  // namespace qs
