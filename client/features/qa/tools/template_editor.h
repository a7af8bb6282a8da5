#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/json.h"
#include "base/task.h"
#include "engine/scene/fields.h"

// What an editor for templates has to know about a component's fields, and lacks in their types. Whether a field may
// stay empty is in its type: see Presence.
namespace qs::qa {

enum class ComparisonType { Equals, NotEqual, GreaterThan, SmallerThan, SmallerOrEqual, GreaterOrEqual };
enum class DisablingType { ReadOnly, DontDraw };

// A field that is of use only while another one compares to a value.
struct ConditionalDraw {
  std::string ComparedFieldName;
  Json CompareToValue;
  ComparisonType Comparison = ComparisonType::Equals;
  DisablingType Disabling = DisablingType::DontDraw;  // if it doesn't
};

// The values from which a text field is chosen. Both lists begin with "None".
struct SearchContext {
  static constexpr const char* kEmptyString = "None";

  SearchContext(std::vector<std::string> searchArray, std::vector<std::string> dropdownArray);
  static bool IsEmptyValue(std::string_view value);

  std::vector<std::string> SearchArray;
  std::vector<std::string> DropdownArray;
};

class IAutocompleteSearchField {
 public:
  virtual ~IAutocompleteSearchField() = default;
  virtual void AddResult(const std::string& result) = 0;
  virtual void ClearResults() = 0;
};

// Offers the values of one kind of text field.
class SearchableStringArrayProvider : public Object {
 public:
  using Context = std::shared_ptr<const SearchContext>;

  // Fetches the values once. After a failure, the next call fetches them again.
  Task<Context> GetSearchContext();
  // What the field stores for an entry.
  static std::string GetString(const std::string& entry) { return SearchContext::IsEmptyValue(entry) ? "" : entry; }

  // Shows the entries that contain the text. Does nothing until they have been fetched.
  void OnInputChanged(std::string_view searchText, IAutocompleteSearchField& field) const;

 protected:
  virtual Task<Context> GetSearchContextInternal() = 0;

 private:
  Task<Context> Fetch();

  std::optional<Task<Context>> _request;
  Context _context;
};

// A text field whose value is chosen from a list.
struct SearchableString {
  std::shared_ptr<SearchableStringArrayProvider> ArrayProvider;
};

// Names the texts below it after their fonts, to compare the fonts side by side.
class EditorFontArchiveTool final : public Component {
 public:
  Setting<bool> RenameFonts{"RenameFonts"};  // switches itself off

  void OnBeforeRender() override;
};

}  // namespace qs::qa
