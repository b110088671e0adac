/*
 * Declares the report records as types, so that a misspelt property or one that an event doesn't
 * carry fails to compile. Properties come first, each a small struct; groups then bundle those
 * that often occur together, and events list groups and single properties. Groups may contain
 * groups: `game_start` gets its `mode_level` from `Situation`, which has it from `Place`. `IIap`
 * and `LevelReport` fill these records by member name and hand them to `ReportManager`. Since a
 * group is shared, a change to it alters every event that uses it.
 */
#pragma once

#include "sdk/reports/Report.h"

namespace sdk::report {

// Every event that the analysts know, with the properties that it may carry, in the order in which they are written.

// clang-format off
#define TEXT(property) struct property { std::string property; static constexpr std::string_view kName = #property; auto& Value() { return property; } };
// The optional keeps a number that was never set apart from 0, which `LevelReport::Complete`
// relies on for `_duration`; a text has no such difference, as unset and empty are the same.
// Struct and member share one name, which C++ allows only while the struct declares no
// constructor. `kName` is made from that same name, and `Value()` lets generic code reach the
// member without knowing what it is called.
#define NUMBER(property) struct property { std::optional<int> property; static constexpr std::string_view kName = #property; auto& Value() { return property; } };
// A property is declared once, here, and has the same type in every event that lists it; a second
// declaration wouldn't compile. Its spelling is also the text in `kName`, so correcting an odd one
// such as `comat_effectiveness` changes the reported name along with the member. A new property
// has to be added to this list before a group or an event can name it.
TEXT(action) TEXT(sku) TEXT(mode_name) TEXT(activity_name) TEXT(activity_mode) TEXT(mode_level_skin)
TEXT(game_name_last) TEXT(combat_attribute) TEXT(game_lang) TEXT(activity_mode1) TEXT(activity_param)
TEXT(ui_name_last) TEXT(activity_param1) TEXT(activity_param2) TEXT(activity_mode3) TEXT(activity_mode2)
TEXT(activity_param3) TEXT(mode_level_answer) TEXT(mode_level_name) TEXT(mode_level_player) TEXT(word_index_list)
TEXT(develop_type) TEXT(develop_type2) TEXT(develop_type3) TEXT(develop_name) TEXT(type_keyboard) TEXT(develop_type4)
TEXT(steps_num) TEXT(activity_param4) TEXT(fail_type) TEXT(_case) TEXT(economy_type) TEXT(element_name) TEXT(item_game)
TEXT(item_system) TEXT(item_name) TEXT(activity_father_name) TEXT(ui_name) TEXT(video_name) TEXT(element_type)
TEXT(game_id) TEXT(ui_mode) TEXT(ui_mode_last) TEXT(ui_last_name) TEXT(element_event) TEXT(result) TEXT(game_sort)
TEXT(gameres_name) TEXT(res_name) TEXT(mail_id) TEXT(video_param) TEXT(video_param1) TEXT(video_param2) TEXT(login_uid)
TEXT(login_ip) TEXT(login_errormsg) TEXT(login_fsmname) TEXT(login_verify) TEXT(login_usreid) TEXT(login_lastuid)
TEXT(login_keys) TEXT(telvo_errormsg) TEXT(telvo_data_info) TEXT(login_url)

NUMBER(mode_level_error) NUMBER(mode_maxscore) NUMBER(mode_difficulty) NUMBER(game_total) NUMBER(_duration)
NUMBER(comat_effectiveness) NUMBER(mode_level) NUMBER(activity_step_old2) NUMBER(activity_step_old3)
NUMBER(mode_level_score) NUMBER(mode_startnum) NUMBER(mode_currentnum) NUMBER(mode_maxnum) NUMBER(activity_step_old)
NUMBER(mode_level_progress) NUMBER(mode_level_index) NUMBER(mode_level_rangzi) NUMBER(theme_index)
NUMBER(_current_diamond) NUMBER(_current_gold) NUMBER(model_level_param1) NUMBER(model_level_param2)
NUMBER(model_level_param3) NUMBER(model_level_param4) NUMBER(model_level_param5) NUMBER(model_level_param6)
NUMBER(mode_level_maxscore) NUMBER(mode_level_maxstar) NUMBER(mode_level_difficulty) NUMBER(develop_lv)
NUMBER(steps_cnt) NUMBER(collision_cnt) NUMBER(player_rank) NUMBER(mode_level_star) NUMBER(mode_level_round)
NUMBER(mode_progress) NUMBER(mode_level_round_duration) NUMBER(_vr_mode_level) NUMBER(item_number) NUMBER(item_count)
NUMBER(item_id) NUMBER(item_type1) NUMBER(item_type2) NUMBER(item_type3) NUMBER(element_usetimes) NUMBER(item_type4)
NUMBER(item_type5) NUMBER(item_uid) NUMBER(activity_step_new) NUMBER(activity_step_new2) NUMBER(activity_step_new3)
NUMBER(login_delaytime) NUMBER(login_result) NUMBER(login_type) NUMBER(login_sendtime) NUMBER(login_receivetime)
NUMBER(login_interval1) NUMBER(login_interval2) NUMBER(login_isnewplayer) NUMBER(login_isnewdevice)
NUMBER(login_isfocusupdate) NUMBER(login_errorcode) NUMBER(telvo_errorid) NUMBER(login_time) NUMBER(login_nettype)
#undef TEXT
#undef NUMBER

// What many of them have in common.
using Fight = Properties<comat_effectiveness, combat_attribute>;
using Place = Properties<mode_level, mode_name, activity_name, activity_mode>;
using Situation = Properties<Place, activity_mode1, activity_param, mode_level_skin, mode_level_error, mode_maxscore>;
using Parameters = Properties<model_level_param1, model_level_param2, model_level_param3, model_level_param4,
    model_level_param5, model_level_param6>;
using Steps = Properties<activity_step_old2, activity_step_old3, activity_param2, activity_mode3, activity_mode2,
    activity_param3>;
using Progress = Properties<activity_step_old, activity_param1, mode_level_progress, Steps>;
using Development = Properties<develop_type, develop_lv, develop_type2, develop_type3>;
using Attempt = Properties<Situation, mode_difficulty, Progress, mode_level_score, mode_startnum, mode_currentnum,
    mode_maxnum>;
using Purses = Properties<_current_diamond, _current_gold, Parameters>;
using Outcome = Properties<_duration, mode_level_answer, mode_level_name, Fight, Purses>;
using Offer = Properties<Situation, mode_difficulty, ui_name, video_name>;
using VideoEnd = Properties<develop_name, ui_mode_last, video_param, _duration, video_param1, video_param2>;
using Goods = Properties<item_number, item_count, item_id, mode_difficulty, item_type1, economy_type>;

// `EVENT(pay_show, sku)` becomes `struct pay_show : Report<pay_show, sku>` with `kEvent`
// "pay_show". `__VA_OPT__` writes the comma only if properties follow, so
// `EVENT(user_level_update)` gives `Report<user_level_update>`. Renaming an event also changes its
// reported name. `LevelReport` sets a minimum for the events it handles: what passes through
// `Send` needs `_duration`, and what `Own` builds needs `mode_level`, or its templates don't
// compile.
#define EVENT(event, ...) struct event : Report<event __VA_OPT__(,) __VA_ARGS__> { static constexpr std::string_view kEvent = #event; };

// --- purchases
EVENT(in_app_purchase, action, sku)
EVENT(pay_show, sku)

// --- the session, the mode and the level
EVENT(start, mode_name, activity_name, activity_mode, mode_level_skin, mode_level_error, mode_maxscore,
    mode_difficulty, game_total, game_name_last, _duration, Fight, game_lang)
EVENT(gaming, mode_level, mode_name, _duration, Fight)
EVENT(start_first, mode_level, activity_name, activity_mode, game_total, _duration, Fight)
EVENT(mode_start, Place, mode_maxscore, mode_difficulty, game_name_last, activity_step_old2, activity_step_old3,
    mode_level_score, mode_startnum, mode_currentnum, mode_maxnum, _duration, Fight)
EVENT(mode_gaming, mode_name, mode_maxscore, mode_difficulty, mode_startnum, mode_currentnum, mode_maxnum, _duration,
    Fight)
EVENT(game_start, Situation, mode_difficulty, ui_name_last, Progress, mode_level_score, mode_startnum, mode_currentnum,
    mode_maxnum, _duration, mode_level_answer, mode_level_name, mode_level_index, Fight, mode_level_rangzi,
    mode_level_player, word_index_list, theme_index, Purses, mode_level_maxscore, mode_level_maxstar,
    mode_level_difficulty)
EVENT(level_gaming, Attempt, _duration, mode_level_answer, mode_level_name, mode_level_index, Fight, word_index_list,
    theme_index, Parameters)
EVENT(game_complete, Situation, mode_difficulty, Progress, mode_level_score, Development, mode_startnum,
    mode_currentnum, mode_maxnum, develop_name, type_keyboard, _duration, mode_level_answer, mode_level_name,
    mode_level_index, Fight, mode_level_rangzi, mode_level_player, develop_type4, word_index_list, theme_index, Purses,
    steps_num, steps_cnt, collision_cnt, player_rank, mode_level_maxscore, mode_level_maxstar, mode_level_star,
    mode_level_difficulty, activity_param4)
EVENT(game_fail, Attempt, type_keyboard, _duration, mode_level_answer, mode_level_name, mode_level_index, Fight,
    mode_level_rangzi, mode_level_player, Purses, fail_type, steps_num, steps_cnt, collision_cnt, mode_level_maxscore,
    mode_level_maxstar, mode_level_star, mode_level_difficulty)
EVENT(game_draw, Attempt, Outcome, mode_level_maxscore, mode_level_maxstar, mode_level_star)
EVENT(game_revive, Attempt, Outcome, player_rank, mode_level_star, mode_level_difficulty, mode_level_round)
EVENT(game_pause, Situation, mode_difficulty, ui_name_last, Progress, mode_level_score, mode_startnum, mode_currentnum,
    mode_maxnum, mode_progress, _duration, mode_level_answer, mode_level_name, mode_level_index, Fight,
    word_index_list, theme_index, Purses, mode_level_star, mode_level_round)
EVENT(game_continue, Situation, mode_difficulty, ui_name_last, Progress, mode_level_score, mode_startnum,
    mode_currentnum, mode_maxnum, mode_progress, _duration, mode_level_answer, mode_level_name, Fight,
    mode_level_rangzi, mode_level_player, Purses, mode_level_star, mode_level_round)
EVENT(game_quit, Attempt, mode_progress, Outcome, mode_level_star, mode_level_round, mode_level_round_duration)
EVENT(game_skip, Attempt, _duration, mode_level_answer, mode_level_name, mode_level_index, Fight, Purses, steps_num,
    steps_cnt, collision_cnt, mode_level_star)
EVENT(game_progress, Attempt, Outcome, mode_level_star, mode_level_round)
EVENT(game_foul, Attempt, Outcome, mode_level_star, mode_level_round)
EVENT(game_foreground, Attempt, Outcome, mode_level_round)
EVENT(game_background, Attempt, Outcome)
EVENT(game_unlock, Attempt, Outcome)
EVENT(game_loadstart, Attempt, Outcome)
EVENT(game_loadover, Attempt, Outcome)
EVENT(game_loadfail, Attempt, _case, Outcome)
EVENT(game_click, mode_level, mode_name, mode_difficulty)
EVENT(game_round_start, _vr_mode_level, mode_level, mode_name, mode_level_error, mode_difficulty, mode_level_progress,
    mode_level_score, mode_level_answer, mode_level_name, Parameters, mode_level_maxscore, mode_level_maxstar,
    mode_level_star, mode_level_difficulty, mode_level_round)
EVENT(game_round_complete, _vr_mode_level, mode_level, mode_name, mode_level_error, mode_difficulty,
    mode_level_progress, mode_level_score, _duration, mode_level_answer, mode_level_name, Parameters,
    mode_level_maxscore, mode_level_maxstar, mode_level_star, mode_level_difficulty, mode_level_round,
    mode_level_round_duration)

// --- goods and tools
EVENT(item_get, Situation, Goods, activity_step_old, activity_param1, element_name, mode_level_progress, Steps,
    mode_level_score, item_game, item_system, Development, item_type2, mode_currentnum, item_type3, develop_name,
    element_usetimes, _duration, mode_level_index, item_name, item_type4, item_type5, Fight, item_uid)
EVENT(item_cost, Situation, Goods, Progress, mode_level_score, item_game, item_system, Development, item_type2,
    mode_currentnum, item_type3, develop_name, _duration, mode_level_index, item_name, item_type4, item_type5, Fight,
    item_uid, word_index_list, theme_index)
EVENT(item_use, Situation, Goods, activity_step_old, activity_param1, Steps, mode_level_score, item_game, Development,
    item_type2, mode_currentnum, item_type3, develop_name, _duration, mode_level_index, item_name, item_type4,
    item_type5, Fight, item_uid, mode_level_rangzi, mode_level_player)
EVENT(tools_unlock, _duration, Fight)
EVENT(tools_fail, mode_level, mode_name, _case, _duration, Fight)
EVENT(tools_use, mode_level, mode_name, mode_maxscore, mode_level_progress, mode_progress, _duration, Fight)

// --- activities
EVENT(activity_warmup, Place, activity_mode1, activity_param, activity_param1, activity_param2, activity_mode3,
    activity_mode2, activity_param3, Fight, activity_father_name)
EVENT(activity_unlock, Place, activity_mode1, activity_param, activity_step_new, activity_step_old, activity_param1,
    Steps, activity_step_new2, activity_step_new3, _duration, Fight, activity_father_name)
EVENT(activity_enter, Situation, mode_difficulty, activity_step_new, activity_step_old, activity_param1, Steps,
    activity_step_new2, activity_step_new3, _duration, mode_level_index, Fight, activity_father_name)
EVENT(activity_start, Situation, mode_difficulty, activity_step_new, activity_step_old, activity_param1, Steps,
    _duration, mode_level_name, Fight, activity_father_name)
EVENT(activity_fail, Place, activity_mode1, activity_param, activity_step_new, Progress, activity_step_new2,
    activity_step_new3, _duration, Fight, activity_father_name)
EVENT(activity_success, Situation, mode_difficulty, activity_step_new, Progress, activity_step_new2,
    activity_step_new3, mode_currentnum, _duration, mode_level_name, Fight, activity_father_name)
EVENT(activity_reward, Place, activity_mode1, activity_param, economy_type, activity_step_new, activity_step_old,
    activity_param1, Steps, activity_step_new2, activity_step_new3, _duration, Fight, activity_father_name)
EVENT(activity_reset, Place, activity_mode1, activity_param, activity_step_old, activity_param1, Steps, _duration,
    Fight, activity_father_name)
EVENT(activity_giveup, Place, activity_mode1, activity_param, activity_step_new, activity_step_old, activity_param1,
    Steps, _duration, Fight, activity_father_name)
EVENT(activity_complete, Situation, Goods, ui_name, video_name, game_total, game_name_last, ui_name_last,
    activity_step_new, activity_step_old, activity_param1, element_type, element_name, Steps, activity_step_new2,
    activity_step_new3, _duration, Fight, activity_father_name)
EVENT(live_activity_start, activity_name, activity_mode1, activity_mode2, game_id)
EVENT(live_activity_click, activity_name, activity_mode1, activity_mode2, game_id)
EVENT(live_activity_update, activity_name, activity_mode1, activity_mode2, game_id)
EVENT(live_activity_complete, activity_name, activity_mode1, activity_mode2, game_id)

// --- what grows
EVENT(develop_trail, mode_level, economy_type, mode_level_progress, Development, develop_name, _duration, Fight,
    model_level_param1, model_level_param2, model_level_param3)
EVENT(develop_unlock, mode_level, mode_maxscore, mode_difficulty, economy_type, mode_level_progress, Development,
    develop_name, _duration, Fight, model_level_param1, model_level_param2, model_level_param3)
EVENT(develop_use, mode_level, item_id, item_type1, economy_type, mode_level_progress, item_game, item_system,
    Development, item_type2, item_type3, develop_name, _duration, item_name, item_type4, item_type5, Fight, item_uid,
    develop_type4, model_level_param1, model_level_param2, model_level_param3)
EVENT(develop_levelup, mode_level, mode_name, item_id, item_type1, economy_type, mode_level_progress, item_game,
    item_system, Development, item_type2, item_type3, develop_name, _duration, item_name, item_type4, item_type5,
    Fight, item_uid, model_level_param1, model_level_param2, model_level_param3)
EVENT(skin_unlock, mode_name, item_number, item_count, item_id, item_system, develop_type2, _duration, Fight)
EVENT(skin_use, mode_name, _duration, Fight)

// --- windows
EVENT(element_show, mode_level, ui_name)
EVENT(ui_open, Place, activity_param, mode_level_skin, mode_level_error, mode_maxscore, mode_difficulty, ui_name,
    ui_name_last, ui_mode, ui_mode_last, ui_last_name, _duration)
EVENT(ui_close, Place, activity_param, ui_name, ui_mode, _duration)
EVENT(element_use, mode_level, mode_name, activity_name, activity_param, mode_maxscore, ui_name, element_type,
    element_name, mode_level_progress, element_usetimes, element_event, _duration)
EVENT(element_result, result, Place, activity_param, ui_name, element_type, element_name, element_usetimes,
    element_event, _duration)
EVENT(game_ui_sort, game_sort)

// --- resources and mail
EVENT(res_downloadstart, gameres_name, _duration, res_name)
EVENT(res_downloadover, _case, gameres_name, _duration, res_name)
EVENT(res_downloadfail, _case, gameres_name, _duration, res_name)
EVENT(res_read_fail, _case, gameres_name, _duration, res_name)
EVENT(mail_check, mail_id)
EVENT(mail_delete, mail_id)
EVENT(mail_receive, mail_id)

// --- videos and interstitials
EVENT(video_show, Offer, Progress, Development, VideoEnd, Fight)
EVENT(video_click, Offer, Progress, mode_level_score, Development, develop_name, ui_mode_last, video_param, _duration,
    mode_level_name, video_param1, video_param2, mode_level_index, Fight)
EVENT(video_play, Place, activity_mode1, activity_param, ui_name, video_name, activity_step_old, activity_param1,
    Steps, Development, VideoEnd, Fight)
EVENT(video_success, Offer, Progress, Development, VideoEnd, mode_level_index, Fight)
EVENT(video_unable, Offer, activity_step_old, activity_param1, Steps, Development, VideoEnd, Fight)
EVENT(video_noAds, Offer, Progress, Development, VideoEnd, Fight)
EVENT(video_fail, Offer, Progress, Development, VideoEnd, Fight)
EVENT(insert_all, mode_level, mode_name, video_name, _duration, Fight)
EVENT(insert_nonet, mode_level, mode_name, video_name, _duration, Fight)
EVENT(insert_select, mode_level, mode_name, video_name, _duration, Fight)
EVENT(insert_show, mode_level, mode_name, video_name, mode_level_progress, _duration, video_param1, Fight)
EVENT(insert_show_level, _duration, Fight)
EVENT(inters_click, _duration, Fight)

// --- accounts and the net
EVENT(tcp_delay, login_uid, login_delaytime, login_ip)
EVENT(login_register, login_uid, login_result)
EVENT(login_bind, login_uid)
EVENT(login_request, login_uid, login_result, login_delaytime, login_type)
EVENT(login_success, login_uid)
EVENT(login_fail, login_uid, login_errormsg)
EVENT(login_enterfsm, login_fsmname, login_uid, login_result, login_delaytime, login_verify, login_sendtime,
    login_receivetime, login_interval1, login_interval2)
EVENT(login_leavefsm, login_fsmname, login_uid)
EVENT(login_sdk, login_uid, login_errormsg, login_result)
EVENT(login_startserver, login_uid, login_usreid)
EVENT(login_server, login_uid, login_errormsg, login_result, login_isnewplayer, login_isnewdevice)
EVENT(login_startsyndata, login_uid, login_isnewplayer, login_isfocusupdate, login_delaytime, login_verify)
EVENT(login_SynDatachangeuser, login_uid, login_lastuid)
EVENT(login_focusupdate, login_uid)
EVENT(login_focusupload, login_uid)
EVENT(login_synData_needUpdateData, login_uid, login_keys)
EVENT(login_syndata_needuploaddata, login_uid, login_keys)
EVENT(login_syndata_actionsuccess, login_uid)
EVENT(login_syndata_fsmsuccess, login_uid)
EVENT(login_nethttperror, login_uid, login_errorcode)
EVENT(login_download_request, login_uid)
EVENT(login_download_success, login_uid)
EVENT(login_download_fail, login_uid)
EVENT(login_upload_request, login_uid)
EVENT(login_upload_success, login_uid)
EVENT(login_upload_fail, login_uid)
EVENT(user_level_update)
EVENT(login_userid_change, login_uid, login_lastuid)
EVENT(telvo_error, telvo_errorid, telvo_errormsg)
EVENT(telvo_save_userdata, telvo_data_info)
EVENT(login_ReportGameNetInfo, result, login_errormsg, login_errorcode, login_time, login_nettype, login_url)
EVENT(resume_request, mode_level, mode_name, sku, _duration)
EVENT(resume_success, sku, _duration)
#undef EVENT
// clang-format on

}  // namespace sdk::report
