#pragma once

#include <memory>
#include <utility>

#include "base/promise.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/view_definition.h"

namespace qs::views {

// Tells whoever opened a view how that went.
struct ViewListener {
  std::shared_ptr<IPromise<>> ViewOpened = Make<Promise<>>();  // it has played in, or it failed
  std::shared_ptr<IPromise<>> ViewClosed = Make<Promise<>>();  // it is gone
};

// One request to open a view. The same one goes from the caller through the layer to the view and into the history.
struct ViewData {
  explicit ViewData(std::shared_ptr<IViewDefinition> definition, std::shared_ptr<IPayloadInjector> payload = nullptr)
      : Definition(std::move(definition)), Payload(std::move(payload)) {}

  const std::shared_ptr<IViewDefinition> Definition;
  const std::shared_ptr<IPayloadInjector> Payload;  // may be none
  const std::shared_ptr<ViewListener> Listener = std::make_shared<ViewListener>();
};

using IViewData = const ViewData;

}  // namespace qs::views
