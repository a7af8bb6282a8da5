#include "client/features/qa/tools/git_hub_service.h"

#include <utility>

#include "client/core/network/web_request_exceptions.h"
#include "client/features/qa/tools/web_service.h"
#include "engine/device/base64.h"
#include "engine/files/path.h"

namespace qs::qa {

GitHubService::GitHubService(GitHubServiceConfiguration configuration) : _configuration(std::move(configuration)) {}

Task<std::string> GitHubService::CommitFiles(std::string message, std::string baseBranch, std::string targetBranch,
                                             Files files) {
  const std::string base = co_await FindCommit(baseBranch);
  const std::string target = co_await FindCommit(targetBranch);
  const std::string& parent = target.empty() ? base : target;

  JsonArray tree;
  for (const auto& [path, content] : files) {
    const std::string blob =
        co_await Create("/git/blobs", JsonObject{{"content", ToBase64(content)}, {"encoding", "base64"}});
    tree.push_back(JsonObject{{"path", path}, {"mode", "100644"}, {"type", "blob"}, {"sha", blob}});
  }
  const std::string root = co_await Create("/git/trees", JsonObject{{"base_tree", parent}, {"tree", std::move(tree)}});
  co_return co_await Create("/git/commits",
                            JsonObject{{"message", message}, {"tree", root}, {"parents", JsonArray{parent}}});
}

Task<bool> GitHubService::CreateOrUpdateBranch(std::string branch, std::string commit) {
  Json answer;
  if (co_await IsBranchWithNameExists(branch)) {
    answer =
        co_await Send("PATCH", "/git/refs/heads/" + EscapeName(branch), JsonObject{{"sha", commit}, {"force", false}});
  } else {
    answer = co_await Send("POST", "/git/refs", JsonObject{{"ref", "refs/heads/" + branch}, {"sha", commit}});
  }
  co_return !answer["ref"].IsNull();
}

Task<std::optional<PullRequest>> GitHubService::CreatePullRequest(std::string title, std::string headBranch,
                                                                  std::string baseBranch) {
  const std::string owner = FileNameOf(FolderOf(_configuration.RepoUrl));
  const Json open = co_await Send(
      "GET", "/pulls?state=open&head=" + owner + ':' + EscapeName(headBranch) + "&base=" + EscapeName(baseBranch));
  if (!open.Items().empty()) co_return std::nullopt;
  const Json made = co_await Send(
      "POST", "/pulls",
      JsonObject{{"title", title}, {"head", headBranch}, {"base", baseBranch}, {"body", _configuration.PrBody}});
  co_return PullRequest{.Url = made["url"].Or(""),
                        .HtmlUrl = made["html_url"].Or(""),
                        .Id = made["id"].Or(std::int64_t{0}),
                        .Number = std::string(made["number"].NumberDigits())};
}

Task<bool> GitHubService::IsBranchWithNameExists(std::string branch) {
  co_return !(co_await FindCommit(std::move(branch))).empty();
}

Task<> GitHubService::AddLabelsToPullRequest(std::string number, std::vector<std::string> labels) {
  co_await Send("POST", "/issues/" + EscapeName(number) + "/labels",
                JsonObject{{"labels", JsonArray(labels.begin(), labels.end())}});
}

Task<Json> GitHubService::Send(std::string method, std::string path, Json body) {
  OutgoingRequest request{.Url = _configuration.RepoUrl + path,
                          .Method = std::move(method),
                          .Headers = {{"Authorization", "Bearer " + _configuration.Token},
                                      {"User-Agent", "GitHubServiceClient"},
                                      {"Accept", "application/vnd.github.v3+json"}}};
  if (!body.IsNull()) {
    request.Headers.Set("Content-Type", "application/json");
    request.Body = body.ToString();
  }
  const std::string answer = BodyOf(co_await SendToService(std::move(request)));
  co_return answer.empty() ? Json() : Json::Parse(answer);
}

Task<std::string> GitHubService::Create(std::string path, Json body) {
  co_return (co_await Send("POST", std::move(path), std::move(body)))["sha"].As<std::string>();
}

Task<std::string> GitHubService::FindCommit(std::string branch) {
  try {
    const Json answer = co_await Send("GET", "/git/ref/heads/" + EscapeName(branch));
    co_return answer["object"]["sha"].Or("");
  } catch (const network::WebRequestProtocolException& failure) {
    if (failure.ResponseCode != 404) throw;
  }
  co_return "";
}

}  // namespace qs::qa
