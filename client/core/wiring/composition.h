#pragma once

#include <functional>
#include <string_view>
#include <utility>

#include "client/core/wiring/slot_table.h"

namespace qs {

class Container;

// The order in which the client is put together. It names a slot for every feature, built or not; models are
// initialised in the order of their bindings, so a feature's slot decides when it comes to life.
class Composition {
 public:
  using Step = std::function<void(Container&)>;

  // Binds every feature's classes. What stands there already, restart manager and configuration, can be resolved.
  static void Bind(Container& container);
  // What only a build with the debug console has.
  static void BindDebugTools(Container& container);
  // Leads all models through their life, each walk in the order of the bindings.
  static void Initialize(Container& container);
  static void Reset(Container& container);
  static void Dispose(Container& container);
  // Makes what lives on its own, once all models are initialised:
  // container.KeepAlive(container.Create<ErrorManager>()).
  static void Start(Container& container);

  static const SlotTable<Step>& BindingOrder();

 private:
  friend class CompositionStep;
  static void Fill(std::string_view slot, Step step);
};

// Fills a slot when the program is loaded. A feature declares its own in the .cpp of its installer. An unknown or
// filled slot ends the program with its name. Forms for what needs no installer are in installer.h.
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
