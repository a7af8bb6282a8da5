#pragma once

#include <functional>
#include <memory>

#include "client/gui/views/payload.h"

namespace qs {
class Container;
}

namespace qs::views {

class CataloguedView;

// What the catalogue test needs in order to open a view that has special requirements. A feature registers it in a .cpp
// in its own "testing" folder:
//
//   const bool kOffer = ViewSample::Add(ViewDefinitions::OfferPopup, {.Payload = [] { return Payload(MakeOffer()); }});
struct ViewSample {
  std::function<std::shared_ptr<IPayloadInjector>()> Payload = [] { return nullptr; };
  // Brings the client's models into the state in which the view is opened.
  std::function<void(Container& client)> Prepare = [](Container&) {};

  static bool Add(const CataloguedView& view, ViewSample sample);
  // Prepares the client, and returns the payload.
  static std::shared_ptr<IPayloadInjector> PayloadOf(const CataloguedView& view, Container& client);
};

}  // namespace qs::views
