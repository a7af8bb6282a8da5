#pragma once

#include <memory>

#include "base/container.h"

namespace qs::views {

// For commands that are needed only now and then: _commands.Get<IOpenSeasonsViewCommand>()->Execute().
class CommandFactory final : public Object {
 public:
  template <class TCommand>
  std::shared_ptr<TCommand> Get() const {
    return _container.Resolve<TCommand>();
  }

 private:
  Container& _container = Inject<Container>();
};

}  // namespace qs::views
