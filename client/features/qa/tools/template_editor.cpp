#include "client/features/qa/tools/template_editor.h"

#include "base/text.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"
#include "engine/ui/text.h"

template class qs::KnownComponent<qs::qa::EditorFontArchiveTool>;

namespace qs::qa {

SearchContext::SearchContext(std::vector<std::string> searchArray, std::vector<std::string> dropdownArray)
    : SearchArray(std::move(searchArray)), DropdownArray(std::move(dropdownArray)) {
  SearchArray.insert(SearchArray.begin(), kEmptyString);
  DropdownArray.insert(DropdownArray.begin(), kEmptyString);
}

bool SearchContext::IsEmptyValue(std::string_view value) { return value == kEmptyString || Trim(value).empty(); }

Task<SearchableStringArrayProvider::Context> SearchableStringArrayProvider::GetSearchContext() {
  if (!_request || _request->IsFailed()) _request = Fetch();
  return *_request;
}

Task<SearchableStringArrayProvider::Context> SearchableStringArrayProvider::Fetch() {
  try {
    _context = co_await GetSearchContextInternal();
  } catch (...) {
    Platform::Get<IEngineLog>().Failure(std::current_exception());
    throw;
  }
  co_return _context;
}

void SearchableStringArrayProvider::OnInputChanged(std::string_view searchText, IAutocompleteSearchField& field) const {
  if (!_context) return;
  field.ClearResults();
  const std::string_view wanted = Trim(searchText).empty() ? "" : searchText;
  for (const std::string& each : _context->SearchArray) {
    if (each.find(wanted) != std::string::npos) field.AddResult(each);
  }
}

void EditorFontArchiveTool::OnBeforeRender() {
  if (!RenameFonts) return;
  Platform::Get<IEngineLog>().Info("Rename ALL Fonts");
  for (const auto& child : Owner().Children()) {
    Text* const text = child->Get<Text>();
    if (!text) continue;
    const std::string& font = text->SharedMaterial()->Name;
    child->SetName(font);
    text->SetText(font);
  }
  RenameFonts = false;
}

}  // namespace qs::qa
