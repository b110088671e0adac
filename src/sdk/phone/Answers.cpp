/*
 * Looks up what the platform says to a Java method, and turns answers with a callback into
 * messages. Read and Set fill one table by method name, where a later entry replaces an earlier
 * one. Find picks an entry from it, and Messages tells the caller whether that is something to
 * send or, by an empty list, a value to return.
 */
#include "sdk/phone/Answers.h"

#include "core/log/CLog.h"
#include "engine/base/Files.h"

namespace sdk {
namespace {

constexpr const char* kCallback = "callback";

bool IsMessage(const engine::Value& answer)
{
    return answer.Is<engine::Payload>() && answer.Get<engine::Payload>().Contains(kCallback);
}

std::string Fill(std::string text, const std::string& argument)
{
    constexpr std::string_view kPlace = "{0}";
    // The search goes on behind the inserted argument, so an argument that contains "{0}" itself
    // is not filled again and the loop ends.
    for (auto at = text.find(kPlace); at != std::string::npos; at = text.find(kPlace, at + argument.size()))
        text.replace(at, kPlace.size(), argument);
    return text;
}

}  // namespace

bool Answers::Read(const std::string& path)
{
    const auto text = engine::Files::ReadText(path);
    if (!text) return false;
    const engine::Payload read = engine::ReadPayload(*text);
    if (read.empty()) core::CLog::Warning("the platform's answers can't be read: " + path);
    for (const auto& [method, answer] : read) entries[method] = answer;
    return true;
}

void Answers::Set(const std::string& method, const std::string& text)
{
    // The wrapping lets a bare JSON value such as true or 2.5 be read as a payload. If that fails,
    // the text itself becomes the answer.
    const engine::Payload read = engine::ReadPayload("{\"value\":" + text + "}");
    entries[method] = read.empty() ? engine::Value(text) : read.begin()->second;
}

engine::Value Answers::Find(std::string_view method, std::span<const engine::Value> arguments) const
{
    const engine::Value* answer = entries.Find(method);
    if (!answer) return {};
    // Only a payload without "callback" is a table by first argument; a call without arguments
    // gets that table whole.
    if (arguments.empty() || !answer->Is<engine::Payload>() || IsMessage(*answer)) return *answer;
    const engine::Value* own = answer->Get<engine::Payload>().Find(arguments[0].ToText());
    return own ? *own : engine::Value();
}

std::vector<Answers::Message> Answers::Messages(const engine::Value& answer, const std::string& argument)
{
    // Nested lists are flattened in order, and elements that are no messages add nothing.
    if (answer.Is<engine::PayloadList>()) {
        std::vector<Message> all;
        for (const engine::Value& one : answer.Get<engine::PayloadList>())
            for (Message& message : Messages(one, argument)) all.push_back(std::move(message));
        return all;
    }
    if (!IsMessage(answer)) return {};
    const engine::Payload& message = answer.Get<engine::Payload>();
    const engine::Value* data = message.Find("data");
    const engine::Value* delay = message.Find("delay");
    return {
        {message.Find(kCallback)->ToText(), data ? Fill(data->ToText(), argument) : "", delay ? delay->ToDouble() : 0}};
}

}  // namespace sdk
