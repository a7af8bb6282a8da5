#pragma once

#include <string>

#include "client/gui/views/root_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::notices {

// The button and label for one answer.
struct ButtonGroup {
  Ref<widgets::Localizable> Text{"Text"};
  Ref<qs::Button> Button{"Button"};
};

// The buttons of a notice. There is no close button.
class BasePlayerNoticesView : public views::RootView {
 public:
  Event<const std::string&> HyperlinkPressed;

  RecordList<ButtonGroup> Buttons{"_buttons"};

  void Initialize() override;

  // Shows the key's translation, or the label if there is no key. Ignores an index past the template's last button.
  void ConfigureButton(std::size_t buttonIndex, const std::string& localeKey, const std::string& label, Action action);
  void StartWaitingForServerCall() { SetWaiting(true); }
  void EndWaitingForServerCall() { SetWaiting(false); }

 protected:
  virtual bool ShouldEnableButtons() const { return !_isWaitingForServerCall; }
  void RefreshButtons();

 private:
  void SetWaiting(bool isWaiting);

  bool _isWaitingForServerCall = false;
};

}  // namespace qs::notices
