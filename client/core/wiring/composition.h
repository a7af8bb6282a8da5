#pragma once

#include <functional>
#include <string_view>
#include <utility>

#include "client/core/wiring/slot_table.h"

namespace qs {

class Container;

// The order in which the client is put together. Models are initialised in binding order, so a feature's slot decides
// when its models start. An empty slot stops the start.
class Composition {
 public:
  using Step = std::function<void(Container&)>;

  // Binds every feature's classes. The caller binds the restart manager and the configuration first.
  static void Bind(Container& container);
  // Binds the tools that exist only if the debug console is enabled.
  static void BindDebugTools(Container& container);
  // Each calls the method of the same name on every model, in binding order.
  static void Initialize(Container& container);
  static void Reset(Container& container);
  // Creates the objects that nobody injects. Call it after Initialize. A typical step:
  // container.KeepAlive(container.Create<ErrorManager>()).
  static void Start(Container& container);

  static const SlotTable<Step>& BindingOrder();
  static const SlotTable<Step>& DebugToolOrder();
  static const SlotTable<Step>& StartOrder();

 private:
  friend class CompositionStep;
  static void Fill(std::string_view slot, Step step);
};

// Fills a slot at program load. A feature defines its steps in its installer's .cpp. An unknown or already filled slot
// aborts the program with the slot's name. installer.h has ready-made steps that bind a single class.
//
//   const CompositionStep kSteps[] = {
//       {"MissionsModel", BindModel<IMissionsModel, MissionsModel>},
//       {"MissionsHubInstaller", Install<MissionsHubInstaller>},
//   };
class CompositionStep {
 public:
  CompositionStep(std::string_view slot, Composition::Step step) { Composition::Fill(slot, std::move(step)); }
};

}  // namespace qs
