-- A store as the program left it when it had rooms and the first posts of avatars.
pragma user_version = 4;
CREATE TABLE owned(object_id integer primary key, user text not null, asset text not null, at integer not null);
INSERT INTO owned VALUES(1,'20000000','table',1780315200000);
INSERT INTO owned VALUES(2,'20000000','lamp',1780315200000);
INSERT INTO owned VALUES(3,'20000000','chair',1780315200000);
CREATE TABLE message(
    id integer primary key, one text not null, other text not null, sender text not null, name text not null,
    content text not null, at integer not null, read integer not null default 0, sender_content text);
INSERT INTO message VALUES(1,'20000000','20000006','20000006','RC:TxtMsg','{"content":"game night? 🎲"}',1780292160000,0,NULL);
CREATE TABLE message_gone(message integer not null references message on delete cascade, user text not null, primary key(message, user)) without rowid;
CREATE TABLE purse(user text primary key, balance integer not null check(balance >= 0)) without rowid;
CREATE TABLE reward(user text not null, day text not null, kind text not null, count integer not null, primary key(user, day, kind)) without rowid;
CREATE TABLE room(space text primary key, kind integer not null, content text not null,
failed text not null default '[]', extra text not null default '') without rowid;
INSERT INTO room VALUES('20000000',101,'{"space_version":0,"space_id":"20000000","space_owner":"20000000","space_owner_list":["20000000"],"data_version":2,"min_code_version":2,"plimmo_count_max":30,"all_furniture_infos":[{"object_id":"1","asset_id":"table","owner":"20000000","position":{"x":0,"y":0,"z":0},"rotation":0,"direction":2,"hold_with":{},"interacted_by":{}},{"object_id":"2","asset_id":"lamp","owner":"20000000","position":{"x":1,"y":3,"z":1},"rotation":0,"direction":2,"hold_with":{},"interacted_by":{}},{"object_id":"3","asset_id":"chair","owner":"20000000","position":{"x":11,"y":0,"z":3},"rotation":0,"direction":2,"hold_with":{},"interacted_by":{}}],"all_ornament_infos":[],"all_cube_furniture_infos":[],"all_window_furniture_infos":[],"all_furniture_off_room":[],"user_avatar_infos":[{"userid":"20000000","avatar_anim_index":2,"position":{"x":6,"y":0,"z":6},"rotation":0,"direction":2,"interacted_by":{},"hold_with":{},"own_furniture_id":[],"persistent_anim":{},"pose_anim":{},"enter_at":1780315200,"on_stage_at":0,"is_stare":0,"is_bot":false,"is_roommate":0}],"off_stage_avatar_infos":[],"background_music":[],"light":[],"block_infos":[{"index":0,"position":{"x":0,"y":0,"z":0},"wall_left":{"object_id":"default_LeftWallColor_0","asset_id":"wall_left_mod","owner":"20000000","color":{"r":240,"g":224,"b":208,"a":255}},"real_wall_left_object_id":"default_LeftWallColor","wall_right":{"object_id":"default_RightWallColor_0","asset_id":"wall_right_mod","owner":"20000000","color":{"r":224,"g":208,"b":192,"a":255}},"real_wall_right_object_id":"default_RightWallColor","floor":{"object_id":"default_NewFloorColor_0","asset_id":"new_floor_mod","owner":"20000000","color":{"r":192,"g":160,"b":128,"a":255}},"real_floor_object_id":"default_NewFloorColor"}],"all_plimmo_infos":[],"flowers":[],"background":{"object_id":"default_OutEnvColor","asset_id":"background_mod","owner":"20000000","color":{"r":192,"g":224,"b":240,"a":255}}}','[]','');
CREATE TABLE room_guest(user text primary key, space text not null, since integer not null) without rowid;
INSERT INTO room_guest VALUES('20000000','20000000',1780315200000);
CREATE TABLE room_subject(space text primary key, subject text not null, at integer not null) without rowid;
CREATE TABLE room_mate(space text not null, user text not null, answer integer not null, at integer not null,
primary key(space, user)) without rowid;
CREATE TABLE room_visit(id integer primary key, space text not null, user text not null, at integer not null,
seen integer not null default 0);
CREATE TABLE room_thing(object text primary key, space text not null) without rowid;
INSERT INTO room_thing VALUES('1','20000000');
INSERT INTO room_thing VALUES('2','20000000');
INSERT INTO room_thing VALUES('3','20000000');
CREATE TABLE former_picture(file text primary key) without rowid;
CREATE TABLE user(
    id text primary key, nickname text not null, avatar text not null default '', brief text not null default '',
    gender integer not null default 0, birthday text not null default '', region text not null default '',
    status integer not null default 0, vip integer not null default 0, bot integer not null default 0,
    outfit text not null, version integer not null default 1, pictures text not null default '', is_private integer not null default 0) without rowid;
INSERT INTO user VALUES('20000000','Sunny','files/39e2893cd0646b4adbe699bc78df6559.png','new here, say hi!',0,'1994-02-14','SG',0,1,0,'{"dress":{"normal":{"item":["22101811315701010000011","22101811322701010000011"],"style":null,"collocation":null,"bindbox":null}},"facial":[],"sticker":[],"color_info":[],"clolor_shade_info":[],"qv_model":0}',1,'',0);
INSERT INTO user VALUES('20000006','Marco','files/6a5b7fcdedf70417f2f3229cde5dc764.png','basketball, then karaoke',1,'2003-03-23','PH',0,-1,1,'{"dress":{"normal":{"item":["22101811315701010000011","22101811322701010000011"],"style":null,"collocation":null,"bindbox":null}},"facial":[],"sticker":[],"color_info":[],"clolor_shade_info":[],"qv_model":0}',2,'',0);
CREATE TABLE user_state(user text primary key, record text not null) without rowid;
CREATE TABLE friend(
    user text not null, friend text not null, notename text not null default '', is_bff integer not null default 0,
    blocked integer not null default 0, since integer not null, primary key(user, friend)) without rowid;
INSERT INTO friend VALUES('20000000','20000006','',0,0,1780315200000);
INSERT INTO friend VALUES('20000006','20000000','',0,0,1780315200000);
CREATE TABLE look(id integer primary key, user text not null, record text not null, picture text not null, at integer not null);
CREATE TABLE prop_content(
    space text not null, object text not null, user text not null, content text not null, extra text not null, type integer not null, client text not null default '{}', at integer not null default 0, primary key(space, object)) without rowid;
CREATE TABLE chat_background(user text not null, partner text not null, id text not null, color text not null, primary key(user, partner)) without rowid;
CREATE TABLE finger_game(id text primary key, inviter text not null, invitee text not null, at integer not null, done integer not null default 0) without rowid;
CREATE TABLE post(id integer primary key, user text not null, text text not null, picture text not null, at integer not null, acted text not null default '', privacy integer not null default 0, attempt text not null default '');
INSERT INTO post VALUES(21,'20000000','first day here','',1780315200000,'{"show":{"final_text":"first day here","voice_uri":"","voice_uri_new":"","voice_icon":"","state_image":""},"action":{"new_version":true,"resident_actions":[{"asset_id":"post_sway","node_id":"0"}]},"outfit":{"dress":{"normal":{"item":["top_star"],"style":null,"collocation":null,"bindbox":null}},"facial":[],"sticker":[],"color_info":[],"clolor_shade_info":[],"qv_model":0},"place":{"lon":"10.5","lat":50}}',0,'1');
INSERT INTO post VALUES(22,'20000000','a photo','files/x.png',1780315200000,'',0,'');
CREATE TABLE post_like(post integer not null references post on delete cascade, user text not null, primary key(post, user)) without rowid;
INSERT INTO post_like VALUES(21,'20000006');
CREATE TABLE report(id integer primary key, user text not null, about text not null, reason text not null, record text not null, at integer not null);
CREATE TABLE room_colour(id integer primary key, user text not null, colour text not null);
CREATE TABLE room_mute(space text not null, user text not null, primary key(space, user)) without rowid;
CREATE TABLE room_note(
    id integer primary key, board text not null, writer text not null, content text not null, colour text not null,
    anonymous integer not null, folded integer not null default 0, at integer not null);
CREATE TABLE room_board(owner text primary key, cover integer not null default 0,
only_friends integer not null default 0, seen integer not null default 0) without rowid;
CREATE TABLE wall_picture(id integer primary key, space text not null, wall text not null, user text not null,
url text not null, pinned integer not null default 0);
CREATE TABLE wall_title(space text not null, wall text not null, title text not null,
primary key(space, wall)) without rowid;
CREATE TABLE newcomer(user text primary key, answers text not null) without rowid;
CREATE TABLE setting(key text primary key, value text not null) without rowid;
INSERT INTO setting VALUES('clothes','44136fa355b3678a1146ad16f7e8649e94fb4fc21fe77e8310c060f61caaff8a');
CREATE INDEX owned_by on owned(user, asset);
CREATE INDEX message_of on message(one, other, id);
CREATE INDEX room_guest_of on room_guest(space);
CREATE INDEX room_visit_of on room_visit(space, id);
CREATE INDEX room_thing_of on room_thing(space);
CREATE INDEX post_of on post(user, id);
CREATE INDEX room_note_of on room_note(board, folded, id);
CREATE INDEX wall_picture_of on wall_picture(space, wall);
