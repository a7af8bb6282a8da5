#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs {

// One line of the list that a drop-down opens.
class DropdownItem : public Button {
 public:
  Ref<Text> Label{"Label"};
  Ref<Image> Picture{"Picture", Presence::Optional};
  Ref<GameObject> Mark{"Mark", Presence::Optional};  // shown on the selected item
};

// Shows the selected option. A click opens the list of options; a click outside the list closes it.
class Dropdown : public Selectable, public IPointerClickHandler {
 public:
  struct Option {
    std::string Text;
    std::shared_ptr<const Sprite> Picture;
  };

  Event<int> Changed;
  BoundCalls OnChanged{"OnChanged"};
  Ref<Text> CaptionText{"CaptionText", Presence::Optional};
  Ref<Image> CaptionImage{"CaptionImage", Presence::Optional};
  Ref<GameObject> ListTemplate{"ListTemplate"};  // hidden; holds one DropdownItem, which is copied for each option

  const std::vector<Option>& Options() const { return _options; }
  void SetOptions(std::vector<Option> options);  // the first one is chosen
  int Value() const { return _value; }
  void SetValue(int value) { Set(value, true); }
  void SetValueSilently(int value) { Set(value, false); }

  bool IsOpen() const { return static_cast<bool>(_list); }
  void Open();
  void Close();

  void OnEnabled() override;
  void OnDisabled() override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  void Set(int value, bool notify);
  void ShowValue();
  void AddItem(const DropdownItem& original, int index);

  std::vector<Option> _options;
  Setting<int> _value{"Value"};
  Handle<GameObject> _list;
  Handle<GameObject> _blocker;
};

}  // namespace qs
