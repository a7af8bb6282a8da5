#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/object.h"
#include "sandbox/phone/phone_question.h"

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

// The messenger in which players talk to the support, behind the Java class through which the client reaches it. Every
// player finds a welcome there. The phone forgets what was read when the program ends.
class SupportChat final : public Object, public IPhoneQuestion {
 public:
  explicit SupportChat(std::shared_ptr<FakeJavaBridge> java);

  // Who is signed in. Empty if nobody is.
  const std::string& User() const { return _state->User; }
  // The support writes to the player who is signed in. The client is told on another thread.
  void Write();

  bool IsAsked() const override { return _isOpen; }
  std::string Question() const override { return "Support chat\nHello! How can we help you?"; }
  std::vector<std::string> Answers() const override { return {"Back to the game"}; }
  void Answer(std::size_t index) override;

 private:
  struct State {
    std::string User;
    std::map<std::string, int> Unread;  // by user
  };

  void SetUnread(int count);

  const std::shared_ptr<FakeJavaBridge> _java;
  const std::shared_ptr<State> _state = std::make_shared<State>();  // Java asks for it at any time
  bool _isOpen = false;
};

}  // namespace qs::sandbox
