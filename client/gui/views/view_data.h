#pragma once

#include <memory>
#include <utility>

#include "base/promise.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/view_definition.h"

namespace qs::views {

// Reports the outcome of opening a view to the caller.
struct ViewListener {
  std::shared_ptr<IPromise<>> ViewOpened = Make<Promise<>>();  // completes when it has played in or failed to open
  std::shared_ptr<IPromise<>> ViewClosed = Make<Promise<>>();  // fulfilled when it is removed
};

// A request to open a view. The caller, the layer, the view and the history share the same object.
struct ViewData {
  explicit ViewData(std::shared_ptr<const ViewDefinition> definition,
                    std::shared_ptr<IPayloadInjector> payload = nullptr)
      : Definition(std::move(definition)), Payload(std::move(payload)) {}

  const std::shared_ptr<const ViewDefinition> Definition;
  const std::shared_ptr<IPayloadInjector> Payload;  // may be null
  const std::shared_ptr<ViewListener> Listener = std::make_shared<ViewListener>();
};

}  // namespace qs::views
