#pragma once

#include <functional>
#include <string_view>
#include <vector>

namespace qs {

class Container;

// The order in which the client is put together. It names a slot for every feature, built or not; models are
// initialised in the order of their bindings, so a feature's slot decides when it comes to life.
class Composition {
 public:
  using Step = std::function<void(Container&)>;

  // The slots in their order, as the table in composition.cpp has them.
  static std::vector<std::string_view> Slots();

  // Runs every filled slot. An empty one is skipped.
  static void Run(Container& container);

 private:
  friend class CompositionStep;
  static void Fill(std::string_view slot, Step step);
};

// Fills a slot when the program is loaded. A feature declares it in the .cpp of its installer. An unknown or filled
// slot ends the program with its name.
class CompositionStep {
 public:
  CompositionStep(std::string_view slot, Composition::Step step) { Composition::Fill(slot, std::move(step)); }
};

}  // namespace qs
