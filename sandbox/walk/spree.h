#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/object.h"
#include "base/task.h"

namespace qs {
class Engine;
}

namespace qs::sandbox {

class Guest;

// Buys and spins by itself, over and over, while something else is tried, such as killing the client. Tells what it
// does, a line each.
class Spree final : public Object {
 public:
  using Tell = std::function<void(const std::string& words)>;

  Spree(Engine& engine, Tell tell);

  // Starts once the lobby has opened. First finishes a purchase that an earlier run has left unfinished, buys from an
  // offer that opens by itself, and ends with what the counters show.
  Task<> Run(long rounds);

 private:
  Task<> Resume();
  Task<> BuyFromOffer();
  Task<> Buy(std::string place);
  Task<> Spin();
  const char* FindForSale() const;

  const Tell _tell;
  const std::shared_ptr<Guest> _guest;
};

}  // namespace qs::sandbox
