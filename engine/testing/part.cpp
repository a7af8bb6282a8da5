/*
 * Resolves a part's path to exactly one object, or throws with a list of candidates. FindPart
 * picks where the search starts; Find then takes the path step by step, and the matches of one
 * step are the parents for the next. FindNearest searches level by level for each step, comparing
 * names through Segment. On a miss, FindSimilar ranks the objects by edit distance for the
 * message.
 */
#include "engine/testing/part.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <numeric>

#include "base/text.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

std::string Plain(std::string_view name) { return ToLower(name.substr(name.starts_with('_') ? 1 : 0)); }

using Objects = std::vector<GameObject*>;

// An object can match by its own name and through several fields; counted twice, it would look
// ambiguous.
void AddNew(GameObject* object, Objects& to) {
  if (object && std::find(to.begin(), to.end(), object) == to.end()) to.push_back(object);
}

// One step of a path: "Row[2]".
struct Segment {
  std::string Name;
  int Index = -1;

  explicit Segment(const std::string& text) : Name(Plain(text)) {
    // "_Row[2]" has become "row[2]" here and gives Index 2 and Name "row". Without a closing
    // bracket the text stays a plain name; without a number Index stays -1, which means no index.
    const auto open = Name.rfind('[');
    if (open == std::string::npos || !Name.ends_with(']')) return;
    std::from_chars(Name.data() + open + 1, Name.data() + Name.size() - 1, Index);
    Name.resize(open);
  }

  // Journeys look for a part in every frame, so this compares in place.
  bool Is(std::string_view name) const {
    if (name.starts_with('_')) name.remove_prefix(1);
    return name.size() == Name.size() && EqualsIgnoreCase(name, Name);
  }

  bool Names(const GameObject& object) const {
    if (Is(object.Name())) return true;
    const auto& components = object.Components();
    return std::any_of(components.begin(), components.end(),
                       [&](const auto& each) { return Is(each->GetComponentType().Name()); });
  }

  // Adds the objects that this object's fields of that name refer to.
  void AddFieldsOf(const GameObject& object, Objects& parts) const {
    for (const auto& component : object.Components()) {
      for (const auto& entry : component->GetComponentType().Fields().Entries()) {
        if (!Is(entry.Name)) continue;
        for (GameObject* each : entry.In(component.get()).Parts()) AddNew(each, parts);
      }
    }
  }
};

Objects ChildrenOf(const Objects& parents) {
  Objects children;
  for (const GameObject* parent : parents) {
    for (const auto& child : parent->Children()) children.push_back(child.get());
  }
  return children;
}

// Returns the matches on the nearest level that has any. Active objects are preferred: the player sees only those.
Objects FindNearest(Objects parents, Objects children, const Segment& segment) {
  // The matches of the nearest level that has only inactive ones. A deeper active match still wins
  // over them.
  Objects hidden;
  while (!parents.empty() || !children.empty()) {
    Objects found;
    // Fields of the parents and names of the children belong to the same level.
    for (const GameObject* each : parents) segment.AddFieldsOf(*each, found);
    for (GameObject* each : children) {
      if (segment.Names(*each)) AddNew(each, found);
    }
    Objects active;
    std::copy_if(found.begin(), found.end(), std::back_inserter(active),
                 [](const GameObject* each) { return each->IsActiveInHierarchy(); });
    if (!active.empty()) return active;
    if (hidden.empty()) hidden = found;
    parents = std::move(children);
    children = ChildrenOf(parents);
  }
  return hidden;
}

// The edit distance between two words.
int Distance(std::string_view a, std::string_view b) {
  // row[j] is the distance from the letters of a so far to the first j letters of b, and diagonal
  // keeps the value of the previous row that the update overwrites. From "ab" to "b" the row goes
  // from 0 1 over 1 1 to 2 1, so the distance is 1.
  std::vector<int> row(b.size() + 1);
  std::iota(row.begin(), row.end(), 0);
  for (std::size_t i = 0; i < a.size(); ++i) {
    int diagonal = std::exchange(row[0], static_cast<int>(i) + 1);
    for (std::size_t j = 0; j < b.size(); ++j) {
      const int change = diagonal + (a[i] != b[j]);
      diagonal = row[j + 1];
      row[j + 1] = std::min({change, row[j] + 1, diagonal + 1});
    }
  }
  return row.back();
}

std::string ListPaths(const Objects& objects) {
  std::string list;
  for (const GameObject* each : objects) list += "\n  " + PathOf(*each);
  return list;
}

// A name also counts as similar if it contains the wanted name, or is contained in it.
Objects FindSimilar(const Objects& roots, const std::string& wanted) {
  std::multimap<int, GameObject*> byDistance;
  for (const GameObject* root : roots) {
    root->Visit(Search::All, [&](const GameObject& each) {
      // wanted must already have the form that Plain returns, as Segment::Name does.
      const std::string name = Plain(each.Name());
      const bool isPart = name.find(wanted) != std::string::npos || wanted.find(name) != std::string::npos;
      byDistance.emplace(isPart ? 1 : Distance(name, wanted), const_cast<GameObject*>(&each));
    });
  }
  Objects similar;
  for (const auto& [distance, object] : byDistance) {
    if (similar.size() < 5) similar.push_back(object);
  }
  return similar;
}

GameObject& Find(Objects parents, Objects children, const Part& part) {
  // Always throws, so the code after a call can rely on the tested condition.
  const auto fail = [&](const std::string& reason) { throw StageException(reason, part.Asked); };
  const Objects all = parents.empty() ? children : parents;
  for (const std::string& step : Split(part.Path, '/')) {
    // Lets a path begin with a slash, as PathOf writes it.
    if (step.empty()) continue;
    const Segment segment(step);
    Objects found = FindNearest(parents, children, segment);
    if (found.empty()) {
      fail("There is no " + step + " on the stage. The nearest are:" + ListPaths(FindSimilar(all, segment.Name)));
    }
    // The cast keeps the comparison signed; otherwise an Index of -1 would count as huge and fail.
    if (segment.Index >= static_cast<int>(found.size())) {
      fail("There are only " + std::to_string(found.size()) + " of " + step + ":" + ListPaths(found));
    }
    // Without an index all matches stay: "Row/BuyButton" looks below each Row, and only the last
    // step must leave a single object.
    parents = segment.Index < 0 ? found : Objects{found[static_cast<std::size_t>(segment.Index)]};
    children = ChildrenOf(parents);
  }
  if (parents.empty()) fail("The part has no name.");
  if (parents.size() > 1) {
    fail("Several parts are named " + part.Path + ". Say more of the path, or " + part.Path +
         "[0] for the first:" + ListPaths(parents));
  }
  return *parents.front();
}

}  // namespace

StageException::StageException(const std::string& reason, const Part::Place& asked)
    : ExceptionOf(std::string(asked.file_name()) + ":" + std::to_string(asked.line()) + ": " + reason) {}

GameObject& FindPart(const Scene& scene, const Part& part) {
  if (!part.Object) {
    Objects roots;
    for (const auto& each : scene.Roots()) roots.push_back(each.get());
    // The roots go in as children, so that their own names can match.
    return Find({}, roots, part);
  }
  GameObject* object = part.Object->Get();
  if (!object) throw StageException("The part is not set, or was destroyed.", part.Asked);
  // Here the object is a parent: its fields and what lies below it are searched, but not its own
  // name.
  return part.Path.empty() ? *object : Find({object}, ChildrenOf({object}), part);
}

std::string PathOf(const GameObject& object) {
  return (object.Parent() ? PathOf(*object.Parent()) : "") + "/" + object.Name();
}

}  // namespace qs
