#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/json.h"
#include "base/object.h"
#include "sandbox/phone/phone_question.h"

namespace qs {
class FakeJavaBridge;
struct JavaInterface;
}  // namespace qs

namespace qs::sandbox {

// The sign-in screens of Google and Facebook on the phone, behind the Java classes through which the client reaches
// them. They answer on another thread. The phone forgets who is signed in when the program ends.
class SocialSignIn final : public Object, public IPhoneQuestion {
 public:
  enum class Outcome { SignIn, Cancel, Fail };

  explicit SocialSignIn(std::shared_ptr<FakeJavaBridge> java);

  // The network that asks the player to sign in: "Google" or "Facebook". Empty if there is none.
  const std::string& Asking() const { return _asking; }
  bool IsAsked() const override { return !_asking.empty(); }
  std::string Question() const override;
  std::vector<std::string> Answers() const override;
  void Answer(std::size_t index) override;
  // Ends the question.
  void Decide(Outcome outcome);
  // If set, decides every sign-in at once.
  std::optional<Outcome> Preset;

  // The token with which Google proves to the backend that this account has signed in.
  static std::string Sign(const std::string& googleId);
  // What Google and Facebook hand to the client, and nobody else may learn.
  static std::vector<std::string> Secrets();

 private:
  void AddGoogle();
  void AddFacebook();
  void Ask(const std::string& network);
  template <class... Args>
  void Tell(std::shared_ptr<const JavaInterface> listener, const char* method, const Args&... arguments) const;

  const std::shared_ptr<FakeJavaBridge> _java;
  std::string _asking;
  std::shared_ptr<const JavaInterface> _asker;
  bool _isInGoogle = false;
  const std::shared_ptr<bool> _isInFacebook = std::make_shared<bool>(false);  // Java asks for it at any time
};

}  // namespace qs::sandbox
