#pragma once

#include <functional>
#include <memory>

#include "base/container.h"
#include "client/gui/views/payload.h"

namespace qs::views {

class CataloguedView;

// What the test of the whole catalogue must know of a view that does not open just so. A feature says that in a .cpp of
// its own "testing" folder:
//
//   const bool kOffer = ViewSample::Add(ViewDefinitions::OfferPopup, {.Payload = [] { return Payload(MakeOffer()); }});
struct ViewSample {
  std::function<std::shared_ptr<IPayloadInjector>()> Payload = [] { return nullptr; };
  // For a presenter that needs another feature: the view is left out until that is built.
  bool (*CanOpen)(Container&) = [](Container&) { return true; };

  template <class... Needed>
  static bool WhereBound(Container& container) {
    return (container.IsBound<Needed>() && ...);
  }

  static bool Add(const CataloguedView& view, ViewSample sample);
  static const ViewSample& Of(const CataloguedView& view);
};

}  // namespace qs::views
