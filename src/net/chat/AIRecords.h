/*
 * Describes the JSON exchanged with a chat-completion service: AIPostData for the question and
 * AIRespondData for the reply. MessagesData serves both ways, so a change to it affects what is
 * sent as well as what is read. AIRequest::CallBack reads the reply and uses the content of its
 * first choice.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace net {

// What goes to a chat-completion service and comes back.

struct MessagesData {
    std::string role, content;
    static void Describe(engine::TypeBuilder<MessagesData>& type)
    {
        type.Field<&MessagesData::role>("role").Field<&MessagesData::content>("content");
    }
};

// The messages are a list, so their order in the vector is their order in the JSON array.
struct AIPostData {
    std::vector<MessagesData> messages;
    static void Describe(engine::TypeBuilder<AIPostData>& type) { type.Field<&AIPostData::messages>("messages"); }
};

// The member names keep the underscores of the JSON keys.
struct CompletionChoice {
    int index = 0;
    std::string finish_reason;
    MessagesData message;
    static void Describe(engine::TypeBuilder<CompletionChoice>& type)
    {
        type.Field<&CompletionChoice::index>("index").Field<&CompletionChoice::finish_reason>("finish_reason");
        type.Field<&CompletionChoice::message>("message");
    }
};

struct Usage {
    int completion_tokens = 0, prompt_tokens = 0, total_tokens = 0;
    static void Describe(engine::TypeBuilder<Usage>& type)
    {
        type.Field<&Usage::completion_tokens>("completion_tokens").Field<&Usage::prompt_tokens>("prompt_tokens");
        type.Field<&Usage::total_tokens>("total_tokens");
    }
};

// choices can be empty even when the reply parses, so check it before taking the first one.
struct AIRespondData {
    std::string id, object;
    std::int64_t created = 0;
    std::string model;
    std::vector<CompletionChoice> choices;
    Usage usage;
    static void Describe(engine::TypeBuilder<AIRespondData>& type)
    {
        type.Field<&AIRespondData::id>("id").Field<&AIRespondData::object>("object");
        type.Field<&AIRespondData::created>("created").Field<&AIRespondData::model>("model");
        type.Field<&AIRespondData::choices>("choices").Field<&AIRespondData::usage>("usage");
    }
};

}  // namespace net
