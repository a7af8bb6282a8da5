#pragma once

#include <functional>
#include <memory>

#include "client/gui/views/payload.h"

namespace qs::views {

class CataloguedView;

// What the catalogue test needs in order to open a view that has special requirements. A feature registers it in a .cpp
// in its own "testing" folder:
//
//   const bool kOffer = ViewSample::Add(ViewDefinitions::OfferPopup, {.Payload = [] { return Payload(MakeOffer()); }});
struct ViewSample {
  std::function<std::shared_ptr<IPayloadInjector>()> Payload = [] { return nullptr; };

  static bool Add(const CataloguedView& view, ViewSample sample);
  static const ViewSample& Of(const CataloguedView& view);
};

}  // namespace qs::views
