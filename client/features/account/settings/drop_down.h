#pragma once

#include <string>
#include <vector>

#include "client/gui/widgets/base_container.h"
#include "client/gui/widgets/base_container_item.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::account {

class DropDownButton final : public widgets::BaseContainerItem {
 public:
  Ref<Button> Option{"Button"};
  Ref<Text> Caption{"Text"};
};

// Shows the selected option; a click opens the list of all options, with the selected one on top.
class DropDown final : public Component {
 public:
  Event<int> OptionChangeOccured;  // the player chose another option

  TemplateRef<DropDownButton> OptionTemplate{"OptionTemplate"};
  Ref<Button> CurrentOptionButton{"CurrentOptionButton"};
  Ref<Text> CurrentOptionText{"CurrentOptionText"};
  Ref<GameObject> SelectedOptionPanel{"SelectedOptionPanel"};
  Ref<GameObject> OptionsPanel{"OptionsPanel"};
  Ref<widgets::BaseContainer> OptionsContainer{"OptionsContainer"};

  void SetOptions(std::vector<std::string> options);
  // Ignores an index without an option.
  void SelectOption(int index);
  int SelectedOption() const { return _selectedOption; }

  // Opens or closes the list.
  void SetDropDownVisibility(bool isVisible);

  void OnCreated() override;
  void OnEnabled() override { SetDropDownVisibility(false); }

 private:
  void OnOptionClicked(int index);

  std::vector<std::string> _options;
  std::vector<Handle<DropDownButton>> _buttons;  // in the order of the options, not of the open list
  int _selectedOption = 0;
};

}  // namespace qs::account
