#pragma once

#include <source_location>
#include <string_view>
#include <vector>

namespace qs {
class Container;
}

namespace qs::app {

// Declares what a feature has not built yet. Each such feature has one file in client/boot/unbuilt/:
//
//   const Unbuilt kMissions({
//       .Bindings = {"MissionsApi", "MissionsModel"},
//       .LoadingSteps = {"MissionsModel"},
//       .Views = {"MissionsView"},
//       .StandIns = BindMissionsStandIns,
//   });
//
// The application starts only if every slot is either filled or declared exactly once. So remove a name when you fill
// its slot, and delete the file with the last name.
class Unbuilt {
 public:
  struct Declaration {
    std::vector<std::string_view> Bindings;  // slots of the Composition, including debug tools and starts
    std::vector<std::string_view> LoadingSteps;
    std::vector<std::string_view> Handlers;
    std::vector<std::string_view> Views;  // class names from the view catalogue
    // Optional. Binds the feature's interfaces to classes that answer "switched off" or "nothing". Such a class must
    // never report success for something that costs or grants anything.
    void (*StandIns)(Container&) = nullptr;
    std::source_location Place = std::source_location::current();  // for error messages
  };

  // The declaration counts for as long as this object exists.
  explicit Unbuilt(Declaration declaration);
  ~Unbuilt();
  Unbuilt(const Unbuilt&) = delete;
  Unbuilt& operator=(const Unbuilt&) = delete;

  static std::vector<Declaration> All();
  // Runs before the first slot, so that every slot can inject a stand-in. The order among features is not defined.
  static void BindStandIns(Container& container);

 private:
  const Declaration _declaration;
};

}  // namespace qs::app
