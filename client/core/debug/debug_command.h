#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "base/container.h"
#include "base/object.h"
#include "client/core/debug/command_runner.h"
#include "client/core/debug/debug_groups.h"

namespace qs::debug {

// A command's metadata. Group and Description are only documentation.
struct CommandNotes {
  std::string_view Group;
  std::string_view Description;
  std::vector<DebugParameter> Parameters;  // a name and perhaps a default for each parameter of the method
  std::vector<std::string> Options;        // choices for the first parameter
  bool IsImportantToQa = false;            // also listed under "Popular with QA"
};

class CommandList;

// Base class for commands that QA runs from the console. Every class is constructed when the console opens, and one
// failed construction keeps the console closed, so inject anything that may be missing as optional. Register the class
// in the same .cpp:
//
//   class WalletDebugCommand final : public DebugCommand {
//     void Describe(CommandList& commands) override {
//       commands.Add("ClearCoins", this, &WalletDebugCommand::ClearCoins);
//       commands.Add("SetCoins", this, &WalletDebugCommand::SetCoins, {.Parameters = {{"amount", 1000}}});
//       commands.Add("Balance", DebugDisplay([this] { return std::to_string(_wallet.Balance()); }));
//     }
//     ...
//     IWalletModel& _wallet = Inject<IWalletModel>();
//   };
//
//   const DebugCommandClass<WalletDebugCommand> kCommands;
class DebugCommand : public Object {
 public:
  virtual void Describe(CommandList& commands) = 0;

 protected:
  // The class name, also used as the title of its group on the console.
  const std::string& Name() const { return Type().Name(); }
};

// Collects the commands of one object.
class CommandList {
 public:
  explicit CommandList(std::shared_ptr<Object> instance) : _instance(std::move(instance)) {}

  // Adds a method that takes strings and numbers.
  template <class T, class Owner, class Result, class... Params>
    requires std::is_base_of_v<Owner, T>
  void Add(std::string_view name, T* target, Result (Owner::*method)(Params...), CommandNotes notes = {}) {
    AddMethod(
        name, {TypeOf<std::decay_t<Params>>()...},
        [target, method](const std::vector<DebugArgument>& arguments) {
          Call(target, method, arguments, std::index_sequence_for<Params...>());
        },
        std::move(notes));
  }
  // Both overloads copy their argument now. An empty toggle or display adds no command.
  void Add(std::string_view name, DebugToggle toggle, CommandNotes notes = {});
  void Add(std::string_view name, DebugDisplay display, CommandNotes notes = {});

  // Returns methods first, then toggles and displays, each in the order in which they were added.
  std::vector<CommandRunner> Take();

 private:
  template <class Param>
  static constexpr DebugParameterType TypeOf() {
    if (std::is_same_v<Param, std::string>) return DebugParameterType::String;
    if (std::is_same_v<Param, std::int32_t>) return DebugParameterType::Int32;
    if (std::is_same_v<Param, float>) return DebugParameterType::Single;
    if (std::is_same_v<Param, std::int64_t>) return DebugParameterType::Int64;
    if (std::is_same_v<Param, double>) return DebugParameterType::Double;
    return DebugParameterType::Other;
  }

  template <class T, class Owner, class Result, class... Params, std::size_t... kIndices>
  static void Call(T* target, Result (Owner::*method)(Params...), const std::vector<DebugArgument>& arguments,
                   std::index_sequence<kIndices...>) {
    (void)(target->*method)(ArgumentAs<std::decay_t<Params>>(arguments[kIndices])...);
  }
  template <class Param>
  static Param ArgumentAs(const DebugArgument& argument) {
    if constexpr (TypeOf<Param>() == DebugParameterType::Other) {
      return {};
    } else {
      return std::get<Param>(argument);
    }
  }

  void AddMethod(std::string_view name, std::vector<DebugParameterType> types,
                 std::function<void(const std::vector<DebugArgument>&)> method, CommandNotes notes);
  CommandRunner& AddRunner(CommandRunnerType type, std::string_view name, CommandNotes notes);

  std::shared_ptr<Object> _instance;
  std::vector<CommandRunner> _runners;
};

// Lists all registered command classes.
class DebugCommandCatalogue {
 public:
  struct Entry {
    TypeKey Type;
    std::shared_ptr<DebugCommand> (*Make)(Container&);
    void (*ThrowPointer)();  // throws a class pointer, so that a catch can test for a base class
  };

  static std::vector<Entry>& Entries();
};

// Puts a class into the catalogue when the program is loaded.
template <class T>
class DebugCommandClass {
 public:
  DebugCommandClass() {
    DebugCommandCatalogue::Entries().push_back(
        {TypeKey::Of<T>(), [](Container& container) -> std::shared_ptr<DebugCommand> { return container.Create<T>(); },
         [] { throw static_cast<T*>(nullptr); }});
  }
};

}  // namespace qs::debug
