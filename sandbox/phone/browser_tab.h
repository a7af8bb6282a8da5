#pragma once

#include "base/event.h"
#include "base/object.h"
#include "sandbox/phone/phone_question.h"

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

// A web page in a tab of the phone's browser: the vendor's age check. Its end opens the client by a link.
class BrowserTab final : public Object, public IPhoneQuestion {
 public:
  explicit BrowserTab(FakeJavaBridge& java);

  // The vendor's server also tells the backend whether the player is of age.
  Event<bool> Judged;

  bool IsAsked() const override { return !_url.empty(); }
  std::string Question() const override { return "The browser asks for your passport\n" + _url; }
  std::vector<std::string> Answers() const override { return {"Show that you are 18", "Show that you are 15", "Back"}; }
  void Answer(std::size_t index) override;

 private:
  std::string _url;
};

}  // namespace qs::sandbox
