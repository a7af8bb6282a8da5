#pragma once

#include "base/object.h"
#include "sandbox/phone/phone_question.h"

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

// What the phone's store knows of the player's age. It asks the player before it tells the client.
class StoreAge final : public Object, public IPhoneQuestion {
 public:
  explicit StoreAge(FakeJavaBridge& java);

  bool IsAsked() const override { return _isAsked; }
  std::string Question() const override { return "Tell Quellstar your age?\nThe store knows it."; }
  std::vector<std::string> Answers() const override;
  void Answer(std::size_t index) override;

 private:
  // The first answers are the canned results, which QA can ask for without a question.
  void AskUserAge(int cannedResult);

  bool _isAsked = false;
};

}  // namespace qs::sandbox
