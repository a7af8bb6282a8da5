#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace qs::sandbox {

// A screen of the phone or of another application, which covers the client until the player has answered. The client
// is paused meanwhile.
class IPhoneQuestion {
 public:
  virtual ~IPhoneQuestion() = default;

  virtual bool IsAsked() const = 0;
  virtual std::string Question() const = 0;
  // The first one is what a player usually chooses, and the last one leaves.
  virtual std::vector<std::string> Answers() const = 0;
  // Ends the question.
  virtual void Answer(std::size_t index) = 0;
};

}  // namespace qs::sandbox
