#pragma once

#include <functional>
#include <memory>

#include "base/container.h"
#include "client/gui/views/payload.h"

namespace qs::views {

class CataloguedView;

// What the catalogue test needs in order to open a view that has special requirements. A feature registers it in a .cpp
// in its own "testing" folder:
//
//   const bool kOffer = ViewSample::Add(ViewDefinitions::OfferPopup, {.Payload = [] { return Payload(MakeOffer()); }});
struct ViewSample {
  std::function<std::shared_ptr<IPayloadInjector>()> Payload = [] { return nullptr; };
  // For a presenter that needs another feature: the test skips the view until that feature is built.
  bool (*CanOpen)(Container&) = [](Container&) { return true; };

  template <class... Needed>
  static bool WhereBound(Container& container) {
    return (container.IsBound<Needed>() && ...);
  }

  static bool Add(const CataloguedView& view, ViewSample sample);
  static const ViewSample& Of(const CataloguedView& view);
};

}  // namespace qs::views
